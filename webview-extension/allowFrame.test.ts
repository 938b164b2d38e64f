import { expect, it } from 'vitest'
import { allowFrame } from './allowFrame'

const policy = 'Content-Security-Policy'

it.each([
  [[['X-Frame-Options', 'DENY']], []],
  [
    [[policy, "default-src 'self'; Frame-Ancestors 'none'; object-src 'none'"]],
    [[policy, "default-src 'self'; object-src 'none'"]],
  ],
  [[[policy, "frame-ancestors 'self', script-src 'self'"]], [[policy, " script-src 'self'"]]],
  [
    [
      [policy, "frame-ancestors 'none';"],
      ['x-frame-options', 'SAMEORIGIN'],
      ['etag', '1'],
    ],
    [['etag', '1']],
  ],
  // Nothing forbids frames here, also where only the word stands.
  [
    [
      [policy, 'report-uri /frame-ancestors'],
      ['link', 'x-frame-options'],
    ],
    undefined,
  ],
])('takes out of %j what forbids frames, and nothing else', (headers, allowed) => {
  const toHeaders = (list: string[][]) => list.map(([name, value]) => ({ name, value }))
  expect(allowFrame(toHeaders(headers))).toEqual(allowed && toHeaders(allowed))
})
