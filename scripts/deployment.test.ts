import { readFileSync } from 'node:fs'
import { parseEnv } from 'node:util'
import { expect, test } from 'vitest'
import { problemsOf } from './deployment'

const example = readFileSync('.env.example', 'utf8')
const right = {
  VITE_BASE_URL: 'https://community.test/',
  VITE_PLATFORM_TOKEN: 'Ab1+'.repeat(16),
  VITE_CIPHER_KEY: '0123456789abcdef',
  VITE_CIPHER_VECTOR: '0123456789012345',
  VITE_IM_ACCESS_TOKEN: 'word',
}

test('the example explains every setting, and names all that an owner has to fill in', () => {
  expect(problemsOf(parseEnv(example)).map(line => line.split(' ')[0])).toEqual(Object.keys(right))
  const whole = {
    ...parseEnv(example.replaceAll('# VITE', 'VITE').replaceAll('example.com', 'site.test')),
    ...right,
  }
  expect(Object.keys(whole)).toHaveLength(8)
  expect(problemsOf(whole)).toEqual([])
})

test.each([
  ['VITE_BASE_URL', 'https://community.test/#/'],
  ['VITE_BASE_URL', 'http://community.test/'],
  ['VITE_BASE_URL', 'https://community.test'],
  ['VITE_BASE_URL', 'https://https://community.test/'],
  ['VITE_BASE_URL', 'https://community..test/'],
  ['VITE_BASE_URL', 'https://community,test/'],
  ['VITE_BASE_URL', 'http://localhost.community.test/'],
  ['VITE_BASE_URL', 'https://name:word@community.test/'],
  ['VITE_DEPLOY_ADDRESS', 'm.community.test/#/'],
  ['VITE_DEPLOY_ADDRESS', 'https://m.community.test/'],
  ['VITE_PLATFORM_TOKEN', 'short'],
  ['VITE_CIPHER_KEY', 'cut'],
  ['VITE_CIPHER_VECTOR', right.VITE_CIPHER_KEY],
  ['VITE_IM_ACCESS_TOKEN', 'Word'],
  ['VITE_APP_PARTS', 'mall'],
  ['VITE_SLIDER_FOLDER', '/login/slider/'],
  ['VITE_BASE_URI', 'https://community.test/'],
])('%s=%s is named', (name, value) => {
  expect(problemsOf(right)).toEqual([])
  expect(problemsOf({ ...right, [name]: value })).toEqual([expect.stringContaining(name)])
})

test.each([
  'Https://社区.test:8443/api/',
  'http://localhost:8080/',
  'http://127.0.0.1/',
  'https://[2001:db8::1]/',
])('%s is a back end', address => expect(problemsOf({ ...right, VITE_BASE_URL: address })).toEqual([]))

test('a slip in the file itself is named, not the settings that it hides', () => {
  expect(problemsOf({}, '\uFEFFVITE_BASE_URL=')).toEqual([expect.stringContaining('BOM')])
  const file = 'VITE_IM_ACCESS_TOKEN=word\nVITE_CIPHER_KEY=\nVITE_IM_ACCESS_TOKEN=\n'
  const lines = problemsOf({ ...right, ...parseEnv(file) }, file)
  expect(lines.map(line => line.includes('twice'))).toEqual([false, true])
})
