import { Hono } from 'hono'
import { type Paths, plainPath, Refusal, refuse } from './call'
import { developer, takeFault } from './developer'
import { csrfPasses } from './guard'
import { advert } from './paths/advert'
import { answering } from './paths/answer'
import { channel } from './paths/channel'
import { com } from './paths/com'
import { common } from './paths/common'
import { draft } from './paths/draft'
import { event } from './paths/event'
import { flow } from './paths/flow'
import { login } from './paths/login'
import { message } from './paths/message'
import { outside } from './paths/outside'
import { people } from './paths/people'
import { rank } from './paths/rank'
import { rights } from './paths/rights'
import { system } from './paths/system'
import { upload } from './paths/upload'
import { user } from './paths/user'
import { visitAudit } from './paths/visit_audit'
import { appAddress, siteAddress } from './pictures'
import { siteNamed } from './site'

/** One file of `paths/` each. */
const groups: Paths[] = [
  developer,
  advert,
  answering,
  channel,
  com,
  common,
  draft,
  event,
  flow,
  login,
  message,
  outside,
  people,
  rank,
  rights,
  system,
  upload,
  user,
  visitAudit,
]

const answers = new Map(
  groups.flatMap(Object.entries<Paths[string]>).map(([path, answer]) => [plainPath(path), answer]),
)

/** The demo community: answers as a real back end would, from memory. Every `/site/<name>/` is a site of its own. */
export const demo = new Hono()

demo.all('/site/:name/*', async ({ req }) => {
  const site = siteNamed(req.param('name'))
  const { origin, pathname } = new URL(req.url)
  const [, , name, ...parts] = pathname.split('/')
  const path = plainPath(parts.join('/'))
  const fields = await fieldsOf(req.raw)

  const reply = (body: unknown, status = 200) =>
    new Response(
      JSON.stringify(body)
        .replaceAll(siteAddress, `${origin}/site/${name}/`)
        .replaceAll(appAddress, `${origin}/`),
      {
        status,
        headers: { 'Content-Type': 'application/json;charset=UTF-8', 'Cache-Control': 'no-store' },
      },
    )

  if (!path.startsWith('demo/')) {
    site.calls.push({ method: req.method, path, headers: req.header(), fields })
    const fault = takeFault(site, path)
    if (fault?.delay) await new Promise(done => setTimeout(done, fault.delay))
    if (fault?.refuse) return reply(refuse(fault.refuse))
    if (fault?.status)
      return reply({ code: fault.status, msg: 'error', data: { info: '服务器繁忙' } }, fault.status)
    if (fault?.body !== undefined) return reply(fault.body)
  }

  const answer = answers.get(path) ?? answers.get(path.replace(/[^/]+$/, '*'))
  if (!answer) {
    console.warn(`demo site: nothing answers ${req.method} ${path}`)
    return reply({ code: 404, msg: 'error', data: { info: '接口不存在' } }, 404)
  }
  if (!csrfPasses(site, path, req.raw.headers)) return reply(refuse('页面已过期，请重试'))
  const token = req.header('Access-Token')
  const member = token ? site.member(site.tokens.owner(token)) : undefined
  try {
    const result = await answer({
      site,
      fields: { value: parts.at(-1), ...fields },
      member,
      request: req.raw,
    })
    return result instanceof Response ? result : reply(result)
  } catch (problem) {
    if (problem instanceof Refusal) return reply(problem.reply)
    throw problem
  }
})

async function fieldsOf(request: Request): Promise<Record<string, unknown>> {
  const query = Object.fromEntries(new URL(request.url).searchParams)
  const type = request.headers.get('Content-Type') ?? ''
  if (request.method === 'GET') return query
  if (/form/.test(type)) return { ...query, ...Object.fromEntries(await request.formData()) }
  const text = await request.text()
  return { ...query, ...(text ? JSON.parse(text) : {}) }
}
