import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { XStack } from '../primitives/stacks'
import { Button } from './Button'
import { IconButton } from './IconButton'

afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

test('a press belongs to the innermost pressable, also when that one is off', () => {
  const onRow = vi.fn()
  const onButton = vi.fn()
  const show = (state: { loading?: boolean; disabled?: boolean }) => (
    <XStack onPress={onRow} testID="row">
      <Button onPress={onButton} {...state}>
        Copy
      </Button>
    </XStack>
  )
  const { rerender } = render(show({}))
  const press = () => fireEvent.click(screen.getByText('Copy'))

  press()
  expect([onButton.mock.calls.length, onRow.mock.calls.length]).toEqual([1, 0])
  rerender(show({ loading: true }))
  press()
  rerender(show({ disabled: true }))
  press()
  expect([onButton.mock.calls.length, onRow.mock.calls.length]).toEqual([1, 0])

  fireEvent.keyDown(screen.getByTestId('row'), { key: 'Enter' })
  expect(onRow).toHaveBeenCalledTimes(1)
})

test('the click that ends a long press is no press; the next one is', () => {
  vi.useFakeTimers()
  const onPress = vi.fn()
  const onLongPress = vi.fn()
  render(<IconButton icon="Copy3Outline" title="Copy" onPress={onPress} onLongPress={onLongPress} />)
  const button = screen.getByRole('button', { name: 'Copy' })
  const hold = (ms: number) => {
    fireEvent.pointerDown(button)
    act(() => void vi.advanceTimersByTime(ms))
    fireEvent.pointerUp(button)
    // A finger's click comes a moment later.
    act(() => void vi.advanceTimersByTime(10))
    fireEvent.click(button)
  }

  hold(600)
  expect([onPress.mock.calls.length, onLongPress.mock.calls.length]).toEqual([0, 1])
  hold(100)
  expect([onPress.mock.calls.length, onLongPress.mock.calls.length]).toEqual([1, 1])
})

test('quick presses count as one where the button asks for it', () => {
  vi.useFakeTimers()
  const onPress = vi.fn()
  render(
    <Button onPress={onPress} onPressDebounce={300}>
      Send
    </Button>,
  )
  for (let press = 0; press < 3; press++) fireEvent.click(screen.getByRole('button'))
  vi.advanceTimersByTime(299)
  expect(onPress).not.toHaveBeenCalled()
  vi.advanceTimersByTime(1)
  expect(onPress).toHaveBeenCalledTimes(1)
})
