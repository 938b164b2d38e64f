/*
 * Clicks a switch once and checks both the state it shows and the values it tells.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { Switch } from './Switch'

// The controlled switch tells true but still shows false, because the test never passes the new
// value back in. The disabled one neither moves nor tells.
test.each([
  { props: { value: false }, after: 'false', told: [true] },
  { props: { isUncontrolled: true, defaultChecked: true }, after: 'false', told: [false] },
  { props: { isUncontrolled: true, disabled: true }, after: 'false', told: [] },
])('a press on a switch with $props', ({ props, after, told }) => {
  const onChange = vi.fn()
  render(<Switch {...props} onChange={onChange} />)
  fireEvent.click(screen.getByRole('switch'))
  expect(screen.getByRole('switch').getAttribute('aria-checked')).toBe(after)
  expect(onChange.mock.calls.flat()).toEqual(told)
})
