import { expect, test } from 'vitest'
import { createLogFn } from './createLogFn'
import { EScopeName } from './EScopeName'
import type { LogEntry, LogLevel, LogRoute } from './LogEntry'

function setUp({ ready = Promise.resolve() }: { ready?: Promise<unknown> } = {}) {
  const lines: string[] = []
  const events: [string, Record<string, unknown>][] = []
  const writeAt = (level: LogLevel) => (text: string) => lines.push(`${level} ${text}`)
  const logFn = createLogFn({
    ready,
    logger: { info: writeAt('info'), warn: writeAt('warn'), error: writeAt('error') },
    singletons: { $analytics: { trackEvent: (name, payload) => events.push([name, payload]) } },
  })
  const log = (rawMsg: string, route: Partial<LogRoute> = {}, args: LogEntry['obj']['args'] = []) =>
    logFn({
      scopeName: EScopeName.app,
      sceneName: 'page',
      methodName: 'view',
      metadata: { level: 'info', type: 'local', ...route },
      rawMsg,
      obj: { args },
    })
  const settle = () => new Promise((resolve) => setTimeout(resolve, 5))
  return { log, lines, events, settle }
}

test('folds equal lines, whatever goes elsewhere in between', async () => {
  const { log, lines, settle } = setUp()
  log('A')
  log('A', { type: 'server' })
  log('A')
  log('A', { type: 'console' })
  log('A')
  log('B', { level: 'error' })
  log('B')
  await settle()
  expect(lines).toEqual([
    'info app => page => view :  A',
    'error └───[2 repeat]',
    'error app => page => view :  B',
  ])
})

test('holds everything back until the settings are there, then keeps the order', async () => {
  let open = () => {}
  const { log, lines, settle } = setUp({ ready: new Promise<void>((resolve) => (open = resolve)) })
  log('early')
  await settle()
  expect(lines).toEqual([])
  log('late')
  open()
  await settle()
  expect(lines.map((line) => line.slice(-5))).toEqual(['early', ' late'])
})

test('an event carries the fields of its values, and others by position', async () => {
  const { log, events, settle } = setUp()
  log('', { type: 'server' }, [{ a: 1 }, 'x', null, { b: 2 }, { a: 3 }, 0, ['y']])
  log('', { type: 'server' }, [undefined])
  await settle()
  expect(events).toEqual([
    ['view', { a: 3, 1: 'x', b: 2, 6: ['y'] }],
    ['view', {}],
  ])
})
