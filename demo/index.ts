/*
 * Routes every request of the demo sites. Files go straight to `fileAnswer`; any other call is
 * logged, may be made to fail on request, and is looked up in `answers`. It then runs through
 * `answerGuarded`, and its result is reshaped by `asSitesSendIt` before it is sent. The site's
 * name in the address chooses the state that all these steps share.
 */
import { Hono } from 'hono'
import { compress } from 'hono/compress'
import type { WebSocket } from 'ws'
import { type Paths, plainPath, Refusal } from './call'
import { chatsOf } from './members/chats'
import { developer, seenCalls, failAsAsked } from './developer'
import { fileAnswer } from './files'
import { answerGuarded } from './guard'
import { clock } from './members/signing'
import { guestWhoBuys } from './members/guests'
import { asSitesSendIt, rewritten } from './manners'
import { appAddress, siteAddress } from './pictures'
import { siteNamed } from './site'

/** Each file of `paths/` offers the answers to one group of calls. */
const groups = import.meta.glob<Record<string, Paths>>('./paths/*.ts', { eager: true })

/**
 * Keys are in plain form because the lookup below uses `plainPath` too. Where two groups offer the
 * same path the later one wins, so `developer`, being first, can be replaced.
 */
export const answers = new Map(
  [developer, ...Object.values(groups).flatMap(Object.values<Paths>)]
    .flatMap(Object.entries<Paths[string]>)
    .map(([path, answer]) => [plainPath(path), answer]),
)

/** The demo community: answers as a real back end would, from memory. Every `/site/<name>/` is a site of its own. */
export const demo = new Hono()
demo.use(compress())

demo.all('/site/:name/*', async ({ req }) => {
  const site = siteNamed(req.param('name'))
  const [, origin = '', name = '', inside = ''] = /^(.+?)\/site\/([^/]+)\/+([^?]*)/.exec(req.url) ?? []
  if (inside.startsWith('public/'))
    return fileAnswer(site, inside.slice('public/'.length), req.header('Range'))

  // Addresses are replaced in the finished JSON, which reaches strings at any depth. The `Date`
  // header follows the site's clock: with `daysAhead` 2 it is 172,800,000 ms ahead.
  const reply = (body: unknown, status = 200) =>
    new Response(
      JSON.stringify(body)
        .replaceAll(siteAddress, `${origin}/site/${name}/`)
        .replaceAll(appAddress, `${origin}/`),
      {
        status,
        headers: {
          'Content-Type': 'application/json;charset=UTF-8',
          'Cache-Control': 'no-store',
          Date: new Date(Date.now() + clock(site).daysAhead * 86_400_000).toUTCString(),
        },
      },
    )

  const path = plainPath(inside)
  // This uses up the request's body, so answers must take what was sent from `fields` and not read
  // `request` again.
  const fields = await fieldsOf(req.raw)
  const isOwn = path.startsWith('demo/')
  if (!isOwn) seenCalls(site).push({ method: req.method, path, headers: req.header(), fields })
  const wrong = isOwn ? undefined : await failAsAsked(site, path)
  // A failure without `done` is sent before anything has happened. With `done` the answer still
  // runs and its effects stay, and only then is the failure sent in place of the result.
  if (wrong && !wrong.done) return reply(wrong.body, wrong.status)

  const answer = answers.get(path) ?? answers.get(path.replace(/[^/]+$/, '*'))
  if (!answer) {
    console.warn(`demo site: nothing answers ${req.method} ${path}`)
    return reply({ code: 404, msg: 'error', data: { info: '接口不存在' } }, 404)
  }
  const member =
    site.member(site.tokens.owner(req.header('Access-Token'))) ?? guestWhoBuys(site, path, req.raw)
  // Whatever isn't the app reads plain signs.
  const said = (body: unknown) =>
    asSitesSendIt(
      req.header('Platform-Token') ? path : '',
      site.configuration.rewrites ? rewritten(body) : body,
    )
  try {
    const value = inside.split('/').at(-1)
    // `value` is the last part of the path, "12" for "a/b/12". A sent field of the same name
    // replaces it, as `fields` is spread later.
    const call = { site, fields: { value, ...fields }, member, request: req.raw }
    const result = await answerGuarded(call, path, () => answer(call))
    if (wrong) return reply(wrong.body, wrong.status)
    // A ready Response goes out untouched, without replaced addresses or reshaping.
    if (result instanceof Response) return result
    return reply(isOwn ? result : said(result))
  } catch (problem) {
    // A refusal is an ordinary reply with status 200, in the form the app expects. Any other error
    // is passed on to Hono.
    if (problem instanceof Refusal) return reply(said(problem.reply))
    throw problem
  }
})

/** Connects a phone to the message server of the site in the address. */
export function connect(line: WebSocket, address: string) {
  const [, name = ''] = /^\/site\/([^/]+)/.exec(address) ?? []
  chatsOf(siteNamed(name)).connect(line)
}

/**
 * Fields of the body win over those of the query. If a form repeats a name, its last value stays.
 * An empty body is allowed and leaves just the query.
 */
async function fieldsOf(request: Request): Promise<Record<string, unknown>> {
  const query = Object.fromEntries(new URL(request.url).searchParams)
  const type = request.headers.get('Content-Type') ?? ''
  if (request.method === 'GET') return query
  if (/form/.test(type)) return { ...query, ...Object.fromEntries(await request.formData()) }
  const text = await request.text()
  return { ...query, ...(text ? JSON.parse(text) : {}) }
}
