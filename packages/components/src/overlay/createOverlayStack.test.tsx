/*
 * Drives the overlay stack and the press shield with DOM elements, focus and events. Most tests
 * take a fresh stack and back key from prepare, open overlays with its helper, then read the
 * focus, inert or the last child of the body, where a shield is appended. The last press is kept
 * by its module and outlives a test, so tests that need one tap first.
 */
import { afterAll, afterEach, expect, test, vi } from 'vitest'
import { createBackHandlers } from '@platform/common/createBackHandlers'
import { wait } from '@shared/helpers/timingHelpers'
import { noteWayBack, shieldSecondPress } from './shieldSecondPress'
import { createOverlayStack } from './createOverlayStack'

afterEach(() => document.body.replaceChildren())
// After keys, the focus goes back half a second later. On a busy machine the document was gone by then.
afterAll(() => wait(600))

const addBox = (parent: Element = document.body) => {
  const box = document.createElement('div')
  box.tabIndex = -1
  parent.append(box)
  return box
}

function prepare() {
  const backKey = createBackHandlers()
  const stack = createOverlayStack({ backKey })
  const open = ({
    level = 1,
    parent,
    ...options
  }: { level?: number; parent?: Element; isModal?: boolean; isTransient?: boolean } = {}) => {
    const root = addBox(parent)
    const panel = addBox(root)
    // Starts with an empty close because onBack, passed in before open returns, looks it up only
    // when Back is pressed.
    const overlay = { root, panel, close: () => undefined as void }
    const close = stack.open({
      root,
      panel,
      level,
      isModal: true,
      isTransient: false,
      ...options,
      // Only the lock screen stands this high, and it has no way out.
      onBack: () => level < 3 && overlay.close(),
    })
    overlay.close = close
    return overlay
  }
  return { backKey, stack, open }
}

test('the lock screen covers all that is open, also what opens beneath it later, and holds', () => {
  const { backKey, stack, open } = prepare()
  const pages = addBox()
  stack.addLayer({ element: pages, level: 0 })
  const dialog = open()
  const lock = open({ level: 3 })
  const late = open()

  // The late dialog is sorted beneath the lock and is inert at once, so it doesn't take the focus.
  expect(document.activeElement).toBe(lock.panel)
  expect([pages, dialog.root, late.root, lock.root].map((box) => box.inert)).toEqual([
    true,
    true,
    true,
    false,
  ])
  // Back counts as used though the lock stays, so it doesn't fall through to the pages.
  expect(backKey.press()).toBe(true)
  lock.close()
  expect([pages, dialog.root, late.root].map((box) => box.inert)).toEqual([true, true, false])
  // The first press closes the late dialog, the second the earlier one. With no modal left, the
  // level to compare with is 0, and the pages at 0 are free again.
  backKey.press()
  backKey.press()
  expect(pages.inert).toBe(false)
  expect(backKey.isEmpty()).toBe(true)
})

test('the focus returns past an overlay that closed before the one it had opened', () => {
  const { open } = prepare()
  const button = addBox()
  button.focus()
  const menu = open()
  const dialog = open()
  // The dialog's opener was the menu's panel. Closing the menu hands the dialog the menu's own
  // opener, the button.
  menu.close()
  expect(document.activeElement).toBe(dialog.panel)
  dialog.close()
  expect(document.activeElement).toBe(button)
})

test('the focus goes to the shown page when the opener went with what the dialog has deleted', () => {
  const { open } = prepare()
  const [page, covered] = [addBox(), addBox()]
  for (const box of [page, covered]) box.dataset.page = ''
  // It comes later in the document, so without inert it would be the page that is found.
  covered.inert = true
  const row = addBox(page)
  row.focus()
  const dialog = open()
  row.remove()
  dialog.close()
  expect(document.activeElement).toBe(page)
})

test.each([
  ['types a passcode once more', 'types it into the field', 'input', '6'],
  ['presses Enter after a passcode', 'presses the button', 'button', 'Enter'],
])('who %s never %s beneath', (_habit, _harm, kind, key) => {
  vi.useFakeTimers()
  const type = (pressed = key) =>
    document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: pressed, bubbles: true }))
  const { open } = prepare()
  const page = addBox()
  page.dataset.page = ''
  const beneath = document.createElement(kind)
  page.append(beneath)
  beneath.focus()
  const enterPasscode = () => {
    const lock = open({ level: 3 })
    const field = document.createElement('input')
    lock.panel.append(field)
    field.focus()
    // This key makes the return of the focus wait, though a second passes before the lock closes.
    type('6')
    // Until the passcode is found right.
    vi.advanceTimersByTime(1000)
    lock.close()
  }
  enterPasscode()
  // Keys 400 ms apart each begin the pause anew, so the focus is still on the page after 1200 ms
  // and the keys land there.
  for (let keys = 0; keys < 3; keys++) {
    vi.advanceTimersByTime(400)
    expect(document.activeElement).toBe(page)
    type()
  }
  vi.advanceTimersByTime(600)
  expect(document.activeElement).toBe(beneath)

  // An overlay opened during the pause must not lose the place to which the focus was going.
  enterPasscode()
  const question = open()
  vi.advanceTimersByTime(3000)
  question.close()
  expect(document.activeElement).toBe(beneath)

  // Tab doesn't wait: the focus is back without the clock moving on.
  enterPasscode()
  type('Tab')
  expect(document.activeElement).toBe(beneath)
  vi.useRealTimers()
})

test('Back is for the page in front, not for a dialog in one that it has covered', () => {
  const { backKey, stack, open } = prepare()
  const covered = addBox()
  const dialog = open({ isModal: false, parent: covered })
  covered.inert = true
  // Within its inert page the dialog counts neither for isEmpty nor for Back, though it is still
  // open.
  expect([stack.isEmpty(), backKey.press()]).toEqual([true, false])
  covered.inert = false
  expect([backKey.press(), dialog.root.inert]).toEqual([true, true])
})

test('another page takes the menus away and leaves the dialogs', () => {
  const { stack, open } = prepare()
  const dialog = open()
  // Closed through its onBack, the menu gives the focus back to the dialog that had it before.
  open({ isTransient: true })
  stack.closeTransient()
  expect(document.activeElement).toBe(dialog.panel)
})

test('a second press on what has just closed doesn’t reach the page, also when that could be used beside it', () => {
  const { open } = prepare()
  for (const isModal of [true, false]) {
    const overlay = open({ isModal })
    overlay.panel.dispatchEvent(new MouseEvent('pointerdown', { bubbles: true, clientX: 100, clientY: 200 }))
    overlay.close()
    // The shield is 48px wide and centred on the press: 100 - 24 = 76 and 200 - 24 = 176.
    const { position, left, top } = (document.body.lastElementChild as HTMLElement).style
    expect([position, left, top]).toEqual(['fixed', '76px', '176px'])
    document.body.replaceChildren()
  }
})

test.each(['opens', 'opens in its page', 'closes'])('tapping on while a dialog %s presses nothing', (way) => {
  vi.useFakeTimers()
  const tap = (target: Element) =>
    target.dispatchEvent(new MouseEvent('pointerdown', { bubbles: true, clientX: 100, clientY: 200 }))
  const { open } = prepare()
  const earlier = way === 'closes' ? open() : undefined
  tap(document.body)
  if (earlier) earlier.close()
  else open({ isModal: way === 'opens' })
  const shield = document.body.lastElementChild as HTMLElement
  // Each tap on the spot gives the shield another 500 ms, so it outlasts 2000 ms of taps and goes
  // in the 600 ms without one.
  for (let taps = 0; taps < 5; taps++) {
    vi.advanceTimersByTime(400)
    expect(shield.isConnected).toBe(true)
    tap(shield)
  }
  vi.advanceTimersByTime(600)
  expect(shield.isConnected).toBe(false)
  vi.useRealTimers()
})

test('who taps "Back" through several pages waits for none of them', () => {
  vi.useFakeTimers()
  const tap = () =>
    document.body.dispatchEvent(new MouseEvent('pointerdown', { bubbles: true, clientX: 100, clientY: 200 }))
  tap()
  noteWayBack()
  shieldSecondPress()
  const shield = document.body.lastElementChild as HTMLElement
  vi.advanceTimersByTime(400)
  tap()
  // On the way back a tap renews nothing. 600 ms after the first tap the shield is gone, where a
  // renewed one would still stand.
  vi.advanceTimersByTime(200)
  expect(shield.isConnected).toBe(false)
  vi.useRealTimers()
})

test('a tap that a busy phone hands over late doesn’t reach what it never saw', () => {
  vi.useFakeTimers()
  const tap = (timeStamp: number) => {
    const event = new MouseEvent('pointerdown', { bubbles: true, clientX: 100, clientY: 200 })
    Object.defineProperty(event, 'timeStamp', { value: timeStamp })
    document.body.dispatchEvent(event)
  }
  tap(performance.now())
  shieldSecondPress()
  const shield = document.body.lastElementChild as HTMLElement
  // Made 300 ms after the first press, while the shield stood, but delivered only after 2000 ms:
  // the shield comes back for it. The tap made 3000 ms later falls after the renewed end and
  // passes.
  const soon = performance.now() + 300
  for (const [madeAt, isLate] of [
    [soon, true],
    [soon + 3000, false],
  ] as const) {
    vi.advanceTimersByTime(2000)
    expect(shield.isConnected).toBe(false)
    tap(madeAt)
    expect(shield.isConnected).toBe(isLate)
  }
  vi.useRealTimers()
})
