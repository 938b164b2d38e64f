/*
 * Checks that an error report keeps the place of a fault and drops its text. A fake `send`
 * collects each body and then fails as if offline, which the reporter has to swallow.
 */
import { expect, it } from 'vitest'
import { platform } from '@platform/index'
import { KelvraLocalError } from '@shared/errors'
import { createErrorReporter } from './createErrorReporter'

it('reports where a fault happened and none of its words, which may be a secret', () => {
  const bodies: unknown[] = []
  const requests = {
    send: async ({ body }: { body?: unknown }) => {
      bodies.push(body)
      throw new Error('offline')
    },
  }
  const reporter = createErrorReporter({ url: 'https://reports.org', requests, device: platform.device })
  // The last line of this message begins with `at `, as stack frames do, so a filter that looked
  // at the prefix alone would let `at about` through.
  reporter.captureException(new KelvraLocalError('bad phrase:\nabandon\nat about'))
  reporter.captureException('abandon about')
  // Nothing is awaited: the fake `send` stores the body before its promise rejects.
  const [report, other] = bodies.map(String)
  expect(JSON.parse(report ?? '')).toMatchObject({
    name: 'KelvraLocalError',
    frames: expect.arrayContaining([expect.stringContaining('createErrorReporter.test.ts')]),
  })
  expect(`${report}${other}`).not.toMatch(/abandon|about/)
})
