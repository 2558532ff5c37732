// The frames of a channel socket: JSON lists, and a binary form for what one client sends to others.

export interface Frame {
  joinRef: string | null
  ref: string | null
  topic: string
  event: string
  payload: Record<string, unknown>
}

const BROADCAST_PUSH = 3
const BROADCAST = 4
const BINARY = 0

export function decodeFrame(data: Buffer, isBinary: boolean): Frame {
  if (!isBinary) {
    // A text frame is a list whose order carries the meaning; a missing payload becomes an empty
    // object.
    const [joinRef, ref, topic, event, payload] = JSON.parse(data.toString())
    return { joinRef, ref, topic, event, payload: payload ?? {} }
  }

  if (data[0] !== BROADCAST_PUSH) throw new Error(`Unknown kind of frame: ${data[0]}`)
  const encoding = data[6]
  let offset = 7
  // Bytes 1 to 5 hold the lengths of five texts that follow from byte 7 on. Only four are kept,
  // but the fifth still moves `offset`: lengths 1, 1, 5, 4 and 0 put the body at 7 + 11 = 18.
  const [joinRef, ref, topic, name] = [...data.subarray(1, 6)].map((length) =>
    data.toString('utf8', offset, (offset += length)),
  ) as [string, string, string, string]
  const body = data.subarray(offset)
  const payload = encoding === BINARY ? body : JSON.parse(body.toString())
  return {
    joinRef,
    ref,
    topic,
    event: 'broadcast',
    payload: { type: 'broadcast', event: name, payload },
  }
}

export function encodeFrame({ joinRef, ref, topic, event, payload }: Frame): string | Buffer {
  // Only a broadcast whose inner payload is bytes takes the binary form, which carries neither
  // `joinRef` nor `ref`.
  if (!(payload.payload instanceof Uint8Array)) {
    return JSON.stringify([joinRef, ref, topic, event, payload])
  }
  const topicBytes = Buffer.from(topic)
  const nameBytes = Buffer.from(String(payload.event))
  const head = [BROADCAST, topicBytes.length, nameBytes.length, 0, BINARY]
  return Buffer.concat([Buffer.from(head), topicBytes, nameBytes, payload.payload])
}
