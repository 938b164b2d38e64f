/*
 * Checks that PageHeader passes its options on only when one of them differs from those last told,
 * a dropped option counting as a difference.
 */
import { render } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { PageHeader } from './PageHeader'

/**
 * Hoisted, since vi.mock is lifted above the imports and its factory needs this.
 */
const setOptions = vi.hoisted(() => vi.fn())
vi.mock('@react-navigation/native', () => ({ useNavigation: () => ({ setOptions }) }))

it('renders the header anew only when something in it has changed', () => {
  const { rerender } = render(<PageHeader title="Send" />)
  rerender(<PageHeader title="Send" />)
  expect(setOptions).toHaveBeenCalledTimes(1)
  rerender(<PageHeader title="Confirm" headerShown={false} />)
  rerender(<PageHeader title="Confirm" />)
  expect(setOptions.mock.calls.slice(1)).toEqual([
    [{ title: 'Confirm', headerShown: false }],
    [{ title: 'Confirm' }],
  ])
})
