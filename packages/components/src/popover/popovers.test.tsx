/*
 * Tries popovers, action lists and selects through what a user sees and presses. The clock is
 * fake, so a test moves time on itself and can check the very millisecond at which something is
 * told. Content is looked up by its text, and getByText throws on none or several matches, so many
 * presses also prove that just one such element is drawn.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { useState, type ReactNode } from 'react'
import { RawIntlProvider } from 'react-intl'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { appLocale } from '@shared/locale/appLocale'
import { ActionList } from '../actionList/ActionList'
import { Button } from '../button/Button'
import { Portal } from '../portal/Portal'
import { Select } from '../select/Select'
import { Popover } from './Popover'
import { usePopoverContext } from './PopoverContext'

beforeEach(() => void vi.useFakeTimers())
// Unmounts first, so that a timer set while unmounting still lands on the fake clock and not in
// the next test.
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

/**
 * Overlays need a container of their layer's name to be drawn; without it their elements would
 * wait unseen.
 */
const show = (children: ReactNode) =>
  render(
    <RawIntlProvider value={appLocale.intl}>
      {children}
      <Portal.Container name={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL} />
    </RawIntlProvider>,
  )
/**
 * The async form lets promises settle between timers, which closePopover needs as it returns one.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const press = (element: HTMLElement) => act(async () => void fireEvent.click(element))

/**
 * Its count lives in its own state, so the number tells whether the content was unmounted between
 * two openings.
 */
function Counter() {
  const { closePopover } = usePopoverContext()
  const [count, setCount] = useState(0)
  return (
    <>
      <Button onPress={() => setCount(count + 1)}>{`count ${count}`}</Button>
      <Button onPress={closePopover}>close</Button>
    </>
  )
}

// Kept content comes back with count 1; otherwise it is mounted anew and starts from 0.
test.each([
  [true, 'count 1'],
  [false, 'count 0'],
])('a popover tells its owner of each change; its content is kept mounted: %s', async (isKept, reopened) => {
  const onOpenChange = vi.fn()
  show(
    <Popover
      renderTrigger={<Button>open</Button>}
      renderContent={<Counter />}
      keepChildrenMounted={isKept}
      onOpenChange={onOpenChange}
    />,
  )
  await press(screen.getByText('open'))
  await press(screen.getByText('count 0'))
  await press(screen.getByText('close'))
  // Leaves time for the closed panel to go; a press straight away could find the old content still
  // there.
  await pass(400)
  await press(screen.getByText('open'))
  expect(screen.getByText(reopened)).toBeDefined()
  expect(onOpenChange.mock.calls.flat()).toEqual([true, false, true])
})

// The disabled Share calls nothing and leaves the list open, as the press on Copy after it shows.
test('two quick presses open one list of actions, whose actions run when it begins to close', async () => {
  const onPress = vi.fn()
  const onClose = vi.fn()
  show(
    <ActionList
      renderTrigger={<Button>more</Button>}
      items={[
        { label: 'Copy', onPress },
        { label: 'Share', onPress, disabled: true },
      ]}
      onClose={onClose}
    />,
  )
  await press(screen.getByText('more'))
  await press(screen.getByText('more'))
  await press(screen.getByText('Share'))
  expect(onPress).not.toHaveBeenCalled()
  await press(screen.getByText('Copy'))
  // No time has passed since the press, so the action didn't wait for the list to go.
  expect(onPress).toHaveBeenCalledTimes(1)
  await pass(600)
  expect(onClose).toHaveBeenCalledTimes(1)
  expect(screen.queryByText('Copy')).toBeNull()
})

// The label comes from the item with the same value, here one within a section: the trigger says
// Bitcoin, not the old name in the value.
test('a select shows the label of its value and tells a choice when its list has gone', async () => {
  const onChange = vi.fn()
  const onOpenChange = vi.fn()
  show(
    <Select
      labelInValue
      value={{ value: 'btc', label: 'old name' }}
      sections={[{ title: 'Coins', data: [{ label: 'Bitcoin', value: 'btc' }] }]}
      items={[
        { label: 'Ethereum', value: 'eth' },
        { label: 'Solana', value: 'sol', disabled: true },
      ]}
      onChange={onChange}
      onOpenChange={onOpenChange}
      renderTrigger={({ label, value }) => <Button>{`${label} (${value})`}</Button>}
    />,
  )
  await press(screen.getByText('Bitcoin (btc)'))
  expect(screen.getByTestId('select-item-btc').getAttribute('aria-checked')).toBe('true')
  // A disabled item neither chooses nor closes, so the press on eth still finds the list.
  await press(screen.getByTestId('select-item-sol'))
  await press(screen.getByTestId('select-item-eth'))
  // The choice is told 150ms after the press: nothing at 149, and the call one millisecond later.
  await pass(149)
  expect(onChange).not.toHaveBeenCalled()
  await pass(1)
  // With labelInValue the handler gets the value and its label as an object, not the bare value.
  expect(onChange.mock.calls).toEqual([[{ value: 'eth', label: 'Ethereum' }]])
  expect(onOpenChange.mock.calls.flat()).toEqual([true, false])
})

test('an open select follows its owner: the latest items are there, and the latest handler hears', async () => {
  const onChange = vi.fn()
  // Its handler closes over names, so the second argument shows which render it came from: 2 after
  // loading, 1 if the select had held on to the handler it opened with.
  function Networks() {
    const [names, setNames] = useState(['Old'])
    return (
      <>
        <button onClick={() => setNames(['Old', 'New'])}>load</button>
        <Select
          items={names.map((name) => ({ label: name, value: name }))}
          onChange={(name) => onChange(name, names.length)}
          renderTrigger={() => <Button>choose</Button>}
        />
      </>
    )
  }
  show(<Networks />)
  await press(screen.getByText('choose'))
  await press(screen.getByText('load'))
  await press(screen.getByText('New'))
  await pass(150)
  expect(onChange.mock.calls).toEqual([['New', 2]])
})
