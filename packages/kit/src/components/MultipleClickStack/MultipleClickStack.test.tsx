import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { MultipleClickStack } from './MultipleClickStack'

it('reacts from the twelfth press on, and shows its secret to developers only', () => {
  const onPress = vi.fn()
  render(
    <MultipleClickStack onPress={onPress} debugComponent="secret">
      <b>version</b>
    </MultipleClickStack>,
  )
  const pressed = Array.from({ length: 13 }, () => {
    fireEvent.click(screen.getByText('version'))
    return onPress.mock.calls.length
  })
  expect(pressed.slice(-3)).toEqual([0, 1, 2])
  expect(screen.queryByText('secret')).toBeNull()
})
