/*
 * Checks when an unseen box catches the taps that follow a first one, with the clock replaced so
 * that pauses are exact. The last press belongs to the imported module and outlives a test, so
 * each row of the table taps at another x, too far off to continue the taps of the one before.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { shieldSecondPress } from './shieldSecondPress'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  document.body.replaceChildren()
})

const addButton = (text: string) => {
  const button = document.createElement('button')
  button.textContent = text
  document.body.replaceChildren(button)
  return button
}

test.each([
  ['another button', 100, () => void addButton('Sign')],
  ['the next step of the same one', 200, (button: Element) => void (button.textContent = 'Sign')],
  ['what stays as it is', 300, undefined],
])('a row of taps is for what the first one met, not for %s', (_case, clientX, change) => {
  vi.useFakeTimers()
  const button = addButton('Next')
  // The last child is the shield once there is one, else the button, as a finger would meet them.
  vi.spyOn(document, 'elementFromPoint').mockImplementation(() => document.body.lastElementChild)
  const tap = () => {
    // A click with detail 0 would be taken for a key press and ignored.
    const at = { bubbles: true, clientX, clientY: 200, detail: 1 }
    const target = document.body.lastElementChild ?? button
    for (const name of ['pointerdown', 'click']) target.dispatchEvent(new MouseEvent(name, at))
  }
  const isShielded = () => document.body.lastElementChild?.ariaHidden === 'true'
  tap()
  vi.advanceTimersByTime(400)
  expect(isShielded()).toBe(false)
  // Still within 500 ms of the tap, so the check made on each frame finds the change.
  change?.(button)
  for (let taps = 0; taps < 4; taps++) {
    vi.advanceTimersByTime(50)
    expect(isShielded()).toBe(change !== undefined)
    tap()
    vi.advanceTimersByTime(350)
  }
  vi.advanceTimersByTime(700)
  expect(isShielded()).toBe(false)
  tap()
  vi.advanceTimersByTime(100)
  expect(isShielded()).toBe(false)
})

test('who types on elsewhere, as on a keypad, can soon press here again', () => {
  vi.useFakeTimers()
  const tap = (clientX: number) =>
    document.body.dispatchEvent(new MouseEvent('pointerdown', { bubbles: true, clientX, clientY: 200 }))
  tap(100)
  shieldSecondPress()
  const shield = document.body.lastElementChild
  // None of these is within 24px of x 100, so the shield isn't renewed and is gone after 750 ms.
  for (const clientX of [200, 300, 200]) {
    vi.advanceTimersByTime(250)
    tap(clientX)
  }
  expect(shield?.isConnected).toBe(false)
})
