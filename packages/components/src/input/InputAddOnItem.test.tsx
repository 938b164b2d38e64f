/*
 * Clicks the label of an add-on once in each of three states, and counts the calls that reach its
 * handler: one when enabled, none when disabled or loading.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { InputAddOnItem } from './InputAddOnItem'

test.each([
  ['enabled', {}, 1],
  ['disabled', { disabled: true }, 0],
  ['busy', { loading: true }, 0],
])('an add-on takes presses only while it can answer them: %s', (_, state, presses) => {
  const onPress = vi.fn()
  render(<InputAddOnItem label="Max" onPress={onPress} {...state} />)
  fireEvent.click(screen.getByText('Max'))
  expect(onPress).toHaveBeenCalledTimes(presses)
})
