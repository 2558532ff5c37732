/*
 * Runs the particle animation in WebGL, with three programs and two off-screen trail textures. In
 * each frame the previous trail is copied, slightly darker, into the other texture, the particles
 * are drawn on top as points, and the result is laid over the picture on the visible surface. The
 * textures then change places, which is how a moving point leaves a fading tail. Programs,
 * textures and uniforms are set up once, before the first frame is requested.
 */
import {
  type Area,
  createParticles,
  type Point,
  stepParticles,
} from '@/lib/core/gate/FlowFieldParticles'

/** What a platform gives to draw with: its GL context, the hero picture, and a way to show a frame. */
export interface FlowFieldCanvas {
  gl: WebGLRenderingContext
  picture: Area & { pixels: TexImageSource }
  present: () => void
}

export interface FlowFieldSurfaceProps {
  /** Called once there is a surface and the picture to draw on it; never where there is no GL. */
  onReady: (canvas: FlowFieldCanvas) => void
}

interface Trail {
  texture: WebGLTexture
  target: WebGLFramebuffer
}

const RECTANGLE = `
  attribute vec2 corner;
  varying vec2 place;
  void main() {
    place = corner * 0.5 + 0.5;
    gl_Position = vec4(corner, 0.0, 1.0);
  }`

// Half a step of the eight bits goes too: rounded up, the darkest trails would never fade away.
const FADE = `
  precision highp float;
  uniform sampler2D trail;
  uniform float factor;
  varying vec2 place;
  void main() {
    gl_FragColor = vec4(texture2D(trail, place).rgb * factor - 0.5 / 255.0, 1.0);
  }`

/**
 * Turns positions in points, with y growing downwards, into clip space, where y grows upwards.
 * With an area of 400 by 800, the position 0, 0 becomes -1, 1, the top left corner, and 200, 400
 * becomes the centre.
 */
const POINT = `
  attribute vec2 position;
  attribute float opacity;
  uniform vec2 area;
  varying float strength;
  void main() {
    vec2 place = position / area * 2.0 - 1.0;
    gl_Position = vec4(place.x, -place.y, 0.0, 1.0);
    gl_PointSize = 3.0;
    strength = opacity;
  }`

const POINT_COLOUR = `
  precision highp float;
  varying float strength;
  void main() {
    gl_FragColor = vec4(0.0, 0.75, 0.9, strength);
  }`

// `crop` cuts the picture as the hero below it is cut; otherwise the two would show as a double.
const COMPOSITE = `
  precision highp float;
  uniform sampler2D picture;
  uniform sampler2D trail;
  uniform vec2 crop;
  varying vec2 place;
  void main() {
    vec2 spot = (place - 0.5) * crop + 0.5;
    vec3 ground = texture2D(picture, vec2(spot.x, 1.0 - spot.y)).rgb;
    float luminance = dot(ground, vec3(0.299, 0.587, 0.114));
    float mask = 1.0 - smoothstep(0.05, 0.22, luminance);
    gl_FragColor = vec4(ground + texture2D(trail, place).rgb * mask * 1.5, 1.0);
  }`

function build(gl: WebGLRenderingContext, vertex: string, fragment: string): WebGLProgram {
  const program = gl.createProgram()
  for (const [kind, source] of [
    [gl.VERTEX_SHADER, vertex],
    [gl.FRAGMENT_SHADER, fragment],
  ] as const) {
    const shader = gl.createShader(kind)!
    gl.shaderSource(shader, source)
    gl.compileShader(shader)
    gl.attachShader(program, shader)
  }
  gl.linkProgram(program)
  // The one check for both shaders as well: a shader that did not compile makes the link fail, so
  // its error ends up here. The throw stops startFlowField before it requests a frame.
  if (!gl.getProgramParameter(program, gl.LINK_STATUS)) {
    throw new Error(`Particles cannot be drawn here: ${gl.getProgramInfoLog(program)}`)
  }
  return program
}

function makeTexture(gl: WebGLRenderingContext): WebGLTexture {
  const texture = gl.createTexture()
  gl.bindTexture(gl.TEXTURE_2D, texture)
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MIN_FILTER, gl.LINEAR)
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_MAG_FILTER, gl.LINEAR)
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_S, gl.CLAMP_TO_EDGE)
  gl.texParameteri(gl.TEXTURE_2D, gl.TEXTURE_WRAP_T, gl.CLAMP_TO_EDGE)
  return texture
}

function makeTrail(gl: WebGLRenderingContext, width: number, height: number): Trail {
  const texture = makeTexture(gl)
  // The null reserves the memory without pixels; the clear below makes it opaque black, which adds
  // nothing to the picture.
  gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, width, height, 0, gl.RGBA, gl.UNSIGNED_BYTE, null)
  const target = gl.createFramebuffer()
  gl.bindFramebuffer(gl.FRAMEBUFFER, target)
  gl.framebufferTexture2D(gl.FRAMEBUFFER, gl.COLOR_ATTACHMENT0, gl.TEXTURE_2D, texture, 0)
  gl.clearColor(0, 0, 0, 1)
  gl.clear(gl.COLOR_BUFFER_BIT)
  return { texture, target }
}

/** Draws a frame whenever the screen asks for one. Ends with the function that it returns. */
export function startFlowField(
  { gl, picture, present }: FlowFieldCanvas,
  area: Area,
  pointer: Readonly<Point>,
): () => void {
  const { drawingBufferWidth: width, drawingBufferHeight: height } = gl
  const particles = createParticles(area)

  const fade = build(gl, RECTANGLE, FADE)
  const points = build(gl, POINT, POINT_COLOUR)
  const composite = build(gl, RECTANGLE, COMPOSITE)

  // The picture stays bound to unit 1 for good. Unit 0 is made active again afterwards, so that
  // binding a trail later does not push the picture out. The `trail` samplers need no setting, as
  // a sampler uniform starts at 0.
  gl.activeTexture(gl.TEXTURE1)
  makeTexture(gl)
  gl.texImage2D(gl.TEXTURE_2D, 0, gl.RGBA, gl.RGBA, gl.UNSIGNED_BYTE, picture.pixels)
  gl.activeTexture(gl.TEXTURE0)

  let previous = makeTrail(gl, width, height)
  let next = makeTrail(gl, width, height)

  const surfaceShape = width / height
  const pictureShape = picture.width / picture.height
  gl.useProgram(fade)
  // Together with the half step in the shader, a level of 4 becomes 4 × 0.88 - 0.5 = 3.02 and is
  // stored as 3. Without the half step, 3.52 would round back to 4 and stay.
  gl.uniform1f(gl.getUniformLocation(fade, 'factor'), 0.88)
  gl.useProgram(points)
  gl.uniform2f(gl.getUniformLocation(points, 'area'), area.width, area.height)
  gl.useProgram(composite)
  gl.uniform1i(gl.getUniformLocation(composite, 'picture'), 1)
  // The share of the picture that shows along each axis, cut evenly around its centre. For a
  // surface of shape 0.5 and a picture of shape 1 this gives 0.5 and 1: the middle half of the
  // width, at full height.
  gl.uniform2f(
    gl.getUniformLocation(composite, 'crop'),
    Math.min(1, surfaceShape / pictureShape),
    Math.min(1, pictureShape / surfaceShape),
  )

  const corners = gl.createBuffer()
  gl.bindBuffer(gl.ARRAY_BUFFER, corners)
  gl.bufferData(gl.ARRAY_BUFFER, new Float32Array([-1, -1, 1, -1, -1, 1, 1, 1]), gl.STATIC_DRAW)
  const positions = gl.createBuffer()
  const opacities = gl.createBuffer()

  const fadeCorner = gl.getAttribLocation(fade, 'corner')
  const compositeCorner = gl.getAttribLocation(composite, 'corner')
  const pointPosition = gl.getAttribLocation(points, 'position')
  const pointOpacity = gl.getAttribLocation(points, 'opacity')

  gl.enable(gl.BLEND)
  // Matters for the points, whose alpha is their strength. The two rectangle programs write an
  // alpha of 1, so they replace what was there.
  gl.blendFunc(gl.SRC_ALPHA, gl.ONE_MINUS_SRC_ALPHA)
  gl.viewport(0, 0, width, height)

  // Points an attribute at a buffer, and fills the buffer first when there are new values. It is
  // repeated before each draw because the programs may use the same attribute numbers for
  // different buffers.
  function read(attribute: number, buffer: WebGLBuffer, size: number, values?: Float32Array) {
    gl.bindBuffer(gl.ARRAY_BUFFER, buffer)
    if (values) gl.bufferData(gl.ARRAY_BUFFER, values, gl.DYNAMIC_DRAW)
    gl.enableVertexAttribArray(attribute)
    gl.vertexAttribPointer(attribute, size, gl.FLOAT, false, 0, 0)
  }

  function drawRectangle(program: WebGLProgram, corner: number, trail: Trail) {
    gl.useProgram(program)
    gl.bindTexture(gl.TEXTURE_2D, trail.texture)
    read(corner, corners, 2)
    gl.drawArrays(gl.TRIANGLE_STRIP, 0, 4)
  }

  function drawFrame() {
    stepParticles(particles, area, pointer)

    // Reads `previous` and writes `next`: a texture cannot be sampled while it is the target of
    // the same draw.
    gl.bindFramebuffer(gl.FRAMEBUFFER, next.target)
    drawRectangle(fade, fadeCorner, previous)
    gl.useProgram(points)
    read(pointPosition, positions, 2, particles.positions)
    read(pointOpacity, opacities, 1, particles.opacities)
    gl.drawArrays(gl.POINTS, 0, particles.opacities.length)

    gl.bindFramebuffer(gl.FRAMEBUFFER, null)
    drawRectangle(composite, compositeCorner, next)
    present()

    // The trail just drawn is what the next frame fades. Without the swap each frame would start
    // from the same old trail.
    const drawn = next
    next = previous
    previous = drawn
    request = requestAnimationFrame(drawFrame)
  }

  let request = requestAnimationFrame(drawFrame)
  // `request` holds the newest frame, since drawFrame renews it each time, so this cancels the one
  // that is still waiting.
  return () => cancelAnimationFrame(request)
}
