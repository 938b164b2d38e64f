/*
 * Checks which name a page gets from its options, and what the notification bell shows for its
 * badge settings.
 */
import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import type { PageOptions } from '../navigation/PageOptions'
import { getHeaderTitle } from './getHeaderTitle'
import { HeaderNotificationButton } from './HeaderNotificationButton'

// An element as `headerTitle` is not text, so "Token" wins in the second case; the last has no
// title either and falls back to "SendPage".
test.each<[PageOptions, string]>([
  [{ headerTitle: 'Send', title: 'Token' }, 'Send'],
  [{ headerTitle: <b>Send</b>, title: 'Token' }, 'Token'],
  [{ title: '' }, ''],
  [{ headerTitle: <b>Send</b> }, 'SendPage'],
])('the page of %o is named %s', (options, expected) => {
  expect(getHeaderTitle(options, 'SendPage')).toBe(expected)
})

// The dot holds no text, so the third case reads the same as no badge.
test.each([
  [{ showBadge: true, badgeCount: 7 }, '7'],
  [{ showBadge: true, badgeCount: 100 }, '99+'],
  [{ showBadge: true }, ''],
  [{ badgeCount: 7 }, ''],
])('the bell with %o reads "%s"', (badge, expected) => {
  const { container } = render(<HeaderNotificationButton title="Notifications" {...badge} />)
  expect(container.textContent).toBe(expected)
  // The button's name must stay the same with or without a badge.
  expect(screen.getByRole('button', { name: 'Notifications' })).toBeDefined()
})
