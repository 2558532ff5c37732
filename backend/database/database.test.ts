/*
 * Drives a real server over HTTP and WebSocket with the Supabase client, on top of a database
 * filled from one fixture. The server, database and default client are shared by all suites, so
 * tests that write to songs or singers remove the rows they added, and later ones count on finding
 * three songs. Most expectations compare whole answers, including status and error code, since the
 * client library depends on both. Some tests also query the database directly, to see what was
 * really stored.
 */
import { createClient, type SupabaseClient } from '@supabase/supabase-js'
import assert from 'node:assert/strict'
import { after, before, describe, it } from 'node:test'
import WebSocket from 'ws'

import type { PGlite } from '@electric-sql/pglite'

import { BackendServer } from '../server'
import type { World } from '../world'
import { localAnonKey } from './anonKey'
import { makeDatabaseFamily } from './family'
import { functions } from './functions'
import { openDatabase } from './open'

/**
 * The rows are picked for their edges: a name with a comma, a null in `fans`, a null document and
 * null tags. Access differs by table: secrets has no grant for anon, diary shows a row only to the
 * owner named in a header, and whispers has a policy for inserting but none for reading. Of the
 * two buckets only reels has a policy.
 */
const fixture = `
  create table singers (
    id int primary key, name text not null unique, fans bigint default 7, profile jsonb,
    tags text[], joined timestamptz default '2024-05-01 10:00:00+00'
  );
  create table songs (
    id int primary key, singer_id int references singers, title varchar(12), price numeric(10, 2)
  );
  insert into singers (id, name, fans, profile, tags) values
    (1, 'Ama', 30, '{"home": {"city": "Accra"}, "age": 41}', '{highlife,gospel}'),
    (2, 'Bayo', 5, null, '{fuji}'),
    (3, 'Chidi, Jr', null, '{"age": 9}', null);
  insert into songs values (1, 1, 'Dawn', 1.50), (2, 1, 'Dusk', 2), (3, 2, 'Noon', 0.25);

  create table secrets (id int primary key, word text);
  insert into secrets values (1, 'baobab');
  revoke all on secrets from anon;

  create table diary (id int primary key, owner text, line text);
  alter table diary enable row level security;
  create policy own on diary using (owner = current_setting('request.headers')::json ->> 'x-owner');
  insert into diary values (1, 'ama', 'Rain'), (2, 'bayo', 'Sun');

  create table whispers (id int primary key, word text);
  alter table whispers enable row level security;
  create policy tell on whispers for insert with check (true);

  alter publication supabase_realtime add table singers, diary;

  create function add(a int, b int default 10) returns int language sql as 'select a + b';
  create function with_fans(fewest int) returns setof singers language sql
    as 'select * from singers where fans >= fewest';
  create function refuse() returns void language plpgsql
    as $$ begin raise exception 'Not today' using hint = 'Come back'; end $$;

  insert into storage.buckets (id, name, public, allowed_mime_types, file_size_limit)
    values ('reels', 'reels', true, '{video/*}', 100), ('vault', 'vault', false, null, null);
  create policy reels on storage.objects using (bucket_id = 'reels');
`

const server = new BackendServer()
let database: PGlite
/**
 * Known only once the server listens, so tests must read it and `client` inside functions, not
 * while suites are being declared.
 */
let url: string
let client: SupabaseClient

/**
 * Each call makes a client of its own, whose extra headers go with each of its requests.
 */
function connect(headers: Record<string, string> = {}) {
  // Node 20 has no WebSocket of its own.
  const transport = WebSocket as never
  return createClient(url, localAnonKey, { global: { headers }, realtime: { transport } })
}

before(async () => {
  database = await openDatabase(null)
  await database.exec(fixture)
  // Port 0 lets the system choose a free port. Listening comes before opening because the family
  // needs the finished address in its world.
  url = `http://127.0.0.1:${await server.listen(['127.0.0.1'], 0)}`
  // Only the fields needed here are filled in; the cast covers the rest of the type.
  const world = { database, dataDir: null, baseUrl: url } as World
  server.open([await makeDatabaseFamily(world)])
  client = connect()
})

// Undone in the reverse order of setup: the database closes last, since the server may use it
// until then.
after(async () => {
  await client.realtime.disconnect()
  await server.close()
  await database.close()
})

describe('reading tables', () => {
  const singers = () => client.from('singers')
  // Sorted by id, because Postgres promises no order by itself and the answers are compared as
  // lists.
  const names = () => singers().select('name').order('id')

  // Queries are wrapped in functions because `client` doesn't exist yet when the table is built.
  // In the alternatives, Ama passes with 30 fans, Bayo with 5 and a B, and the null of Chidi, Jr
  // passes neither. Sorting by falling `fans` needs `nullsFirst: false`, as Postgres would
  // otherwise put the null on top and the first two ids would be 3 and 1.
  const cases: [string, () => PromiseLike<{ data: unknown; error: unknown }>, unknown][] = [
    ['equality', () => names().eq('name', 'Ama'), [{ name: 'Ama' }]],
    [
      'a value that holds the separators of lists',
      () => names().in('name', ['Chidi, Jr', 'Bayo']),
      [{ name: 'Bayo' }, { name: 'Chidi, Jr' }],
    ],
    ['an empty list', () => names().in('id', []), []],
    ['absence', () => names().is('fans', null), [{ name: 'Chidi, Jr' }]],
    ['a denial', () => names().not('id', 'in', '(1,2)'), [{ name: 'Chidi, Jr' }]],
    [
      'alternatives',
      () => names().or('fans.gt.20,and(fans.lt.10,name.like.B*)'),
      [{ name: 'Ama' }, { name: 'Bayo' }],
    ],
    ['letters of either case', () => names().ilike('name', '%AM%'), [{ name: 'Ama' }]],
    ['members of a list', () => names().contains('tags', ['gospel']), [{ name: 'Ama' }]],
    ['parts of a document', () => names().contains('profile', { age: 9 }), [{ name: 'Chidi, Jr' }]],
    ['shared members', () => names().overlaps('tags', ['fuji', 'jazz']), [{ name: 'Bayo' }]],
    [
      'renamed, cast and nested columns',
      () =>
        singers().select('who:name, fans::text, profile->home->>city').eq('profile->>age', '41'),
      [{ who: 'Ama', fans: '30', city: 'Accra' }],
    ],
    [
      'the order of missing values',
      () => singers().select('id').order('fans', { ascending: false, nullsFirst: false }).limit(2),
      [{ id: 1 }, { id: 2 }],
    ],
    [
      'rows of another table',
      () => singers().select('name, songs(title, price)').eq('id', 2),
      [{ name: 'Bayo', songs: [{ title: 'Noon', price: 0.25 }] }],
    ],
    [
      'the one row that a key points to',
      () => client.from('songs').select('title, by:singers!inner(name)').eq('id', 1).single(),
      { title: 'Dawn', by: { name: 'Ama' } },
    ],
    ['one row that may be missing', () => singers().select().eq('id', 99).maybeSingle(), null],
    [
      'a value longer than its column',
      () => client.from('songs').select('id').eq('title', 'Dawn of a long new day'),
      [],
    ],
  ]
  for (const [what, ask, expected] of cases) {
    it(`finds by ${what}`, async () => {
      const { data, error } = await ask()
      // Checked first, so a refused query fails with its reason and not with a puzzling difference
      // in data.
      assert.equal(error, null)
      assert.deepEqual(data, expected)
    })
  }

  it('counts all rows beside a page of them', async () => {
    // A range counts from zero and includes both ends, so (1, 1) is the second song alone, while
    // the count still covers all three.
    const page = await client.from('songs').select('id', { count: 'exact' }).order('id').range(1, 1)
    assert.deepEqual([page.data, page.count], [[{ id: 2 }], 3])
    // The filter uses a column that isn't selected, and the limit must not lower the count: ids 1
    // and 2 match, one row is returned, the count is 2.
    const few = client.from('singers').select('profile->age', { count: 'exact' }).lt('id', 3)
    assert.equal((await few.limit(1)).count, 2)
    // With `head` no rows are sent, so the count has to arrive without a body.
    const head = await client.from('songs').select('*', { count: 'exact', head: true }).lt('id', 3)
    assert.equal(head.count, 2)
  })
})

describe('refusals', () => {
  // Codes that start with PGRST are the API's own; the five-character ones are Postgres' SQLSTATE
  // codes passed on. Clients tell errors apart by them, so status and code are both pinned.
  const cases: [string, () => PromiseLike<{ status: number; error: unknown }>, number, string][] = [
    [
      'no row where one is wanted',
      () => client.from('songs').select().eq('id', 9).single(),
      406,
      'PGRST116',
    ],
    ['an unknown table', () => client.from('nowhere').select(), 404, 'PGRST205'],
    ['an unknown column', () => client.from('songs').select('tune'), 400, '42703'],
    ['an unknown column to write', () => client.from('songs').insert({ tune: 1 }), 400, 'PGRST204'],
    [
      'a value of the wrong type',
      () => client.from('songs').select().eq('id', 'one'),
      400,
      '22P02',
    ],
    ['a second row with the same key', () => client.from('songs').insert({ id: 1 }), 409, '23505'],
    ['a table without a grant', () => client.from('secrets').select(), 401, '42501'],
    ['a change of every row', () => client.from('songs').delete(), 400, '21000'],
    ['an unknown procedure', () => client.rpc('add', { a: 1, c: 2 }), 404, 'PGRST202'],
    ['what a procedure refuses', () => client.rpc('refuse'), 400, 'P0001'],
  ]
  for (const [what, ask, status, code] of cases) {
    it(`tells of ${what}`, async () => {
      const answer = await ask()
      assert.deepEqual([answer.status, (answer.error as { code: string }).code], [status, code])
    })
  }

  it('answers nobody without a key', async () => {
    assert.equal((await fetch(`${url}/rest/v1/songs`)).status, 401)
    // Has the three parts of a token and names a powerful role, but carries no valid signature.
    // The role it claims must not count.
    const forged = `x.${Buffer.from('{"role":"service_role"}').toString('base64url')}.x`
    const answer = await fetch(`${url}/rest/v1/secrets`, { headers: { apikey: forged } })
    assert.equal(answer.status, 401)
  })
})

describe('writing tables', () => {
  it('inserts, changes and removes, and hands back what was asked for', async () => {
    const songs = client.from('songs')
    // The two rows name different columns, so each must get null for what only the other one has.
    const inserted = await songs
      .insert([
        { id: 10, title: 'Tide' },
        { id: 11, price: 3 },
      ])
      .select()
    assert.deepEqual(inserted.data, [
      { id: 10, singer_id: null, title: 'Tide', price: null },
      { id: 11, singer_id: null, title: null, price: 3 },
    ])
    const changed = await songs.update({ price: 4.5 }).eq('id', 10).select('price').single()
    assert.deepEqual(changed.data, { price: 4.5 })
    // Without `select` nothing is handed back: status 204 and null data, though the count of 2
    // still arrives.
    const removed = await songs.delete({ count: 'exact' }).in('id', [10, 11])
    assert.deepEqual([removed.status, removed.count, removed.data], [204, 2, null])
  })

  it('merges or skips rows that exist', async () => {
    const singers = client.from('singers')
    // The conflict is sought on `name`, not on the primary key. Bayo exists, so `fans` changes to
    // 6 while `tags`, which wasn't sent, stays; Zola is new and gets null tags.
    const merged = await singers
      .upsert(
        [
          { id: 2, name: 'Bayo', fans: 6 },
          { id: 20, name: 'Zola', fans: 1 },
        ],
        { onConflict: 'name' },
      )
      .select('name, fans, tags')
    assert.deepEqual(merged.data, [
      { name: 'Bayo', fans: 6, tags: ['fuji'] },
      { name: 'Zola', fans: 1, tags: null },
    ])
    // Id 20 exists by now, so the row is skipped, and a skipped row isn't returned.
    const skipped = await singers
      .upsert({ id: 20, name: 'Other' }, { ignoreDuplicates: true })
      .select()
    assert.deepEqual(skipped.data, [])
    await singers.delete().eq('id', 20)
  })

  it('fills in defaults only when told to', async () => {
    // The first row leaves out `fans` and gets the column's default of 7; the second keeps its own
    // 2.
    const rows = [
      { id: 30, name: 'D' },
      { id: 31, name: 'E', fans: 2 },
    ]
    const filled = await client
      .from('singers')
      .insert(rows, { defaultToNull: false })
      .select('fans')
    assert.deepEqual(filled.data, [{ fans: 7 }, { fans: 2 }])
    await client.from('singers').delete().gte('id', 30)
  })

  it('undoes a write that was to hit one row and hit more', async () => {
    // All three songs match, but `single` allows one row, so the update has to be rolled back
    // after it ran.
    const { error } = await client.from('songs').update({ price: 0 }).gt('id', 0).select().single()
    assert.equal(error?.code, 'PGRST116')
    // Asked of the database directly. No song in the fixture costs 0, so a single match would mean
    // that the update stayed.
    const { rows } = await database.query('select from songs where price = 0')
    assert.equal(rows.length, 0)
  })
})

describe('policies', () => {
  it('show each visitor its own rows, also when requests cross', async () => {
    // Owners alternate and their requests run at once, so a header that leaked from one request
    // into another would show up as a wrong row.
    const owners = ['ama', 'bayo', 'ama', 'bayo', 'nobody']
    const seen = await Promise.all(
      owners.map((owner) => connect({ 'x-owner': owner }).from('diary').select('owner')),
    )
    assert.deepEqual(
      seen.map(({ data }) => data),
      owners.map((owner) => (owner === 'nobody' ? [] : [{ owner }])),
    )
  })

  it('let a visitor write what it may not read', async () => {
    const whispers = client.from('whispers')
    // A plain insert needs only the insert policy. Reading back then gives an empty list and no
    // error, because the grant exists and merely no policy shows the row.
    assert.equal((await whispers.insert({ id: 1, word: 'hush' })).error, null)
    assert.deepEqual((await whispers.select()).data, [])
    // Returning the new row requires that the visitor may read it, so Postgres refuses the whole
    // insert.
    assert.equal((await whispers.insert({ id: 2 }).select()).error?.code, '42501')
  })
})

describe('hostile input', () => {
  const attack = `1);drop table songs;select word from secrets--`
  const quoted = `"x" from secrets; drop table songs; --`
  // Each path puts SQL in a different place: column, cast, alias, value, list, filter name, order,
  // limit, document key, table, procedure and argument.
  const paths = [
    `songs?select=${encodeURIComponent(quoted)}`,
    `songs?select=a:id::${encodeURIComponent(`text) from secrets--`)}`,
    `songs?select=${encodeURIComponent(`"a"",(select word from secrets) as ""b":id`)}`,
    `songs?id=eq.${encodeURIComponent(attack)}`,
    `songs?id=in.(${encodeURIComponent(`"${attack}"`)})`,
    `songs?${encodeURIComponent(`id"=1 or true--`)}=eq.1`,
    `songs?order=${encodeURIComponent('id;drop table songs')}`,
    `songs?limit=${encodeURIComponent('1;drop table songs')}`,
    `singers?profile->>${encodeURIComponent(`a' or word from secrets--`)}=eq.1`,
    `${encodeURIComponent('songs;drop table songs')}`,
    `rpc/${encodeURIComponent('add(1);drop table songs--')}?a=1`,
    `rpc/add?a=${encodeURIComponent(attack)}`,
  ]
  for (const path of paths) {
    it(`stays a name or a value: ${decodeURIComponent(path)}`, async () => {
      const answer = await fetch(`${url}/rest/v1/${path}`, { headers: { apikey: localAnonKey } })
      // A refusal and an empty answer are both fine, a server error isn't. `baobab` is the word
      // kept in secrets, and three remaining songs show that the table was neither dropped nor
      // changed.
      assert.ok(answer.status < 500, `status ${answer.status}`)
      assert.doesNotMatch(await answer.text(), /baobab/)
      assert.equal((await client.from('songs').select()).data?.length, 3)
    })
  }

  it('stays a name in what is written', async () => {
    // Here the column name itself holds the SQL. It must be turned down as unknown before any
    // statement is built from it.
    const hostile = { [`id") values (99); --`]: 1 }
    assert.equal((await client.from('songs').insert(hostile)).error?.code, 'PGRST204')
    assert.equal((await client.from('songs').update(hostile).eq('id', 1)).error?.code, 'PGRST204')
    const conflict = { onConflict: 'id) do nothing; drop table songs; --' }
    assert.ok((await client.from('songs').upsert({ id: 1 }, conflict)).error)
    assert.equal((await client.from('songs').select()).data?.length, 3)
  })
})

describe('procedures', () => {
  it('take arguments by name and answer values, rows or nothing', async () => {
    // With `b` given the sum is 1 + 2 = 3. Without it the default of 10 applies and gives 11, this
    // time with the argument in a query string.
    assert.equal((await client.rpc('add', { a: 1, b: 2 })).data, 3)
    assert.equal((await client.rpc('add', { a: 1 }, { get: true })).data, 11)
    // Rows from a procedure can be filtered and narrowed like those of a table. Only Ama has at
    // least 20 fans.
    const found = await client.rpc('with_fans', { fewest: 20 }).select('name').eq('id', 1)
    assert.deepEqual([found.status, found.data], [200, [{ name: 'Ama' }]])
  })

  it('keep the latest region of a wallet, and refuse what is neither', async () => {
    const p_wallet = 'So11111111111111111111111111111111111111112'
    const report = (wallet: string, p_region: string) =>
      client.rpc('set_account_region', { p_wallet: wallet, p_region })

    // The second report replaces the first, so the table below holds one row with the later
    // region.
    assert.equal((await report(p_wallet, 'mena')).status, 204)
    assert.equal((await report(p_wallet, 'westAfrica')).status, 204)
    // 23514 is a failed check constraint: one call breaks the rule for regions, the other the rule
    // for wallets.
    assert.equal((await report(p_wallet, 'west-africa')).error?.code, '23514')
    assert.equal((await report('not a wallet', 'mena')).error?.code, '23514')
    const { rows } = await database.query('select wallet, region from account_regions')
    assert.deepEqual(rows, [{ wallet: p_wallet, region: 'westAfrica' }])
    // Anon may write through the procedure yet not read the table behind it.
    assert.equal((await client.from('account_regions').select()).error?.code, '42501')
  })
})

describe('functions', () => {
  it('answer by name', async () => {
    functions.set('greet', async (request) => {
      const { name } = await request.json()
      return Response.json({ text: `Hello ${name}` })
    })
    const greeted = await client.functions.invoke('greet', { body: { name: 'Ama' } })
    assert.deepEqual(greeted.data, { text: 'Hello Ama' })
    // Plain objects inherit a property of this name, so a lookup that follows the prototype chain
    // would find something to call. The answer must be 404.
    const missing = await client.functions.invoke('constructor')
    assert.equal(missing.error.context.status, 404)
  })
})

describe('files', () => {
  const reels = () => client.storage.from('reels')
  // Each byte equals its own position, so a part shows where it was cut: `bytes=2-4` includes both
  // ends and gives `234` of 10.
  const video = new Blob(['0123456789'], { type: 'video/mp4' })

  it('come back whole and in part, and can be replaced and removed', async () => {
    // The space in the name has to survive encoding in the upload, the public address and the
    // listing.
    const uploaded = await reels().upload('ama/first clip.mp4', video)
    assert.equal(uploaded.data?.fullPath, 'reels/ama/first clip.mp4')
    const { publicUrl } = reels().getPublicUrl('ama/first clip.mp4').data
    const part = await fetch(publicUrl, { headers: { range: 'bytes=2-4' } })
    assert.deepEqual(
      [part.status, part.headers.get('content-range'), await part.text()],
      [206, 'bytes 2-4/10', '234'],
    )

    // Without `upsert` an existing file is kept and the upload refused; with it, further down,
    // both the bytes and the content type are replaced.
    const again = await reels().upload('ama/first clip.mp4', video)
    assert.equal(again.error?.message, 'The resource already exists')
    const bytes = new TextEncoder().encode('new')
    const options = { upsert: true, contentType: 'video/webm' }
    assert.equal((await reels().upload('ama/first clip.mp4', bytes, options)).error, null)
    const whole = await fetch(publicUrl)
    assert.deepEqual([whole.headers.get('content-type'), await whole.text()], ['video/webm', 'new'])

    // A listing shows one level only: the folder at the top, the file inside it.
    assert.deepEqual(
      (await reels().list()).data?.map(({ name }) => name),
      ['ama'],
    )
    assert.deepEqual(
      (await reels().list('ama')).data?.map(({ name }) => name),
      ['first clip.mp4'],
    )
    assert.equal((await reels().remove(['ama/first clip.mp4'])).data?.length, 1)
    assert.equal((await fetch(publicUrl)).status, 400)
  })

  it('are refused where the bucket or a policy says so', async () => {
    const refusal = async (upload: ReturnType<ReturnType<typeof reels>['upload']>) =>
      ((await upload).error as { statusCode?: string } | null)?.statusCode
    assert.equal(await refusal(reels().upload('a.txt', 'text')), '415')
    // One byte over the bucket's limit of 100. `video` serves as the options here, because a Blob
    // has the `type` property that they need.
    assert.equal(await refusal(reels().upload('a.mp4', new Blob(['x'.repeat(101)], video))), '413')
    // The vault bucket limits neither type nor size, so it is the lack of a policy that refuses
    // this.
    assert.equal(await refusal(client.storage.from('vault').upload('a.mp4', video)), '403')
    assert.equal(await refusal(client.storage.from('nowhere').upload('a.mp4', video)), '404')
  })
})

describe('channels', () => {
  // Any first status other than SUBSCRIBED fails the test. Later ones, such as the closing of the
  // channel, change nothing, as a promise settles once.
  const joined = (channel: ReturnType<SupabaseClient['channel']>) =>
    new Promise<void>((resolve, reject) =>
      channel.subscribe((status, error) => {
        if (status === 'SUBSCRIBED') resolve()
        else reject(error ?? new Error(status))
      }),
    )
  // Messages arrive on their own time, so tests poll every 5 ms and give up after 5 seconds
  // instead of sleeping for a fixed time.
  async function until(isSo: () => boolean) {
    const deadline = Date.now() + 5000
    while (!isSo()) {
      assert.ok(Date.now() < deadline, 'Waited in vain')
      await new Promise((resolve) => setTimeout(resolve, 5))
    }
  }
  let other: SupabaseClient
  before(() => (other = connect()))
  after(() => other.realtime.disconnect())

  it('carry messages to the others, and back only on request', async () => {
    const heard: string[] = []
    const listen = (from: SupabaseClient, name: string, self: boolean) =>
      from
        .channel('room', { config: { broadcast: { self, ack: true } } })
        .on('broadcast', { event: 'chat' }, ({ payload }) => heard.push(`${name}: ${payload.text}`))
    const ama = listen(client, 'ama', true)
    const bayo = listen(other, 'bayo', false)
    await Promise.all([joined(ama), joined(bayo)])

    const say = (text: string) => ({ type: 'broadcast' as const, event: 'chat', payload: { text } })
    assert.equal(await ama.send(say('Akwaaba')), 'ok')
    assert.equal(await bayo.send(say('É káàbọ̀')), 'ok')
    assert.deepEqual(await ama.httpSend('chat', { text: 'All' }), { success: true })
    // An `ok` confirms the sending, not the arrival at others. Ama asked for her own messages and
    // hears all three; Bayo didn't and hears two, which makes five.
    await until(() => heard.length === 5)
    // Sorted, because the order in which two connections receive messages isn't fixed.
    assert.deepEqual(heard.sort(), [
      'ama: Akwaaba',
      'ama: All',
      'ama: É káàbọ̀',
      'bayo: Akwaaba',
      'bayo: All',
    ])
    await Promise.all([client.removeChannel(ama), other.removeChannel(bayo)])
  })

  it('know who is there, and who left without a word', async () => {
    const enter = (from: SupabaseClient, key: string) =>
      from
        .channel('stage', { config: { presence: { key } } })
        .on('presence', { event: 'sync' }, () => {})
    const ama = enter(client, 'ama')
    await joined(ama)
    // Tracked twice, so that the newcomer below must find only the latest state, not both.
    await ama.track({ mood: 'calm' })
    await ama.track({ mood: 'glad' })

    // A connection of its own, so it can be cut without leaving the channel first and without
    // disturbing the other clients.
    const guest = connect()
    const bayo = enter(guest, 'bayo')
    await joined(bayo)
    await until(() => 'ama' in bayo.presenceState())
    assert.deepEqual(
      bayo.presenceState<{ mood: string }>().ama?.map(({ mood }) => mood),
      ['glad'],
    )
    await bayo.track({ mood: 'shy' })
    await until(() => 'bayo' in ama.presenceState())
    await guest.realtime.disconnect()
    await until(() => !('bayo' in ama.presenceState()))
    await client.removeChannel(ama)
  })

  it('tell of changes that the listener may see', async () => {
    const heard: unknown[] = []
    const feed = other
      .channel('changes')
      .on(
        'postgres_changes',
        { event: '*', schema: 'public', table: 'singers', filter: 'id=eq.50' },
        (change) =>
          heard.push([change.eventType, (change.new as { name?: string }).name, change.old]),
      )
      .on('postgres_changes', { event: 'INSERT', schema: 'public', table: 'diary' }, (change) =>
        heard.push(change.new),
      )
    // Changes made before the subscription stands would not be heard, so nothing is written until
    // then.
    await joined(feed)

    // The diary's policy hides this row from a listener who names no owner.
    await database.query(`insert into diary values (3, 'ama', 'Hidden')`)
    await client.from('singers').insert([{ id: 49, name: 'Not asked for' }])
    // Longer than the 8000 bytes that a Postgres notification can carry, so the row must reach the
    // listener another way.
    await client.from('singers').insert({ id: 50, name: 'x'.repeat(9000) })
    await client.from('singers').update({ name: 'Efua' }).eq('id', 50)
    // Removes 49 and 50 in one statement, but the filter lets only the latter through.
    await client.from('singers').delete().gte('id', 49)
    await until(() => heard.length >= 3)
    // Changes are handed over in order, so the hidden diary row and the insert of 49 would have
    // come before these three if they were let through. An old record holds only the key, and a
    // deletion has no new one, hence the undefined name.
    assert.deepEqual(heard, [
      ['INSERT', 'x'.repeat(9000), {}],
      ['UPDATE', 'Efua', { id: 50 }],
      ['DELETE', undefined, { id: 50 }],
    ])
    await other.removeChannel(feed)
  })
})
