/*
 * Checks which text the password input hands to `onChange`, with and without `takesAllLetters`.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, test, vi } from 'vitest'
import { appLocale } from '@shared/locale/appLocale'
import { PasswordInput } from './PasswordInput'

/**
 * Two letters outside ASCII and a wide space give the filter something to drop.
 */
const text = 'größer　1'

// In NFD the ö is an o with a separate mark. Unless it is composed first, the o would stay and
// give "groer1".
test.each([
  { takesAllLetters: false, typed: text.normalize('NFC'), password: 'grer1' },
  { takesAllLetters: false, typed: text.normalize('NFD'), password: 'grer1' },
  { takesAllLetters: true, typed: text, password: text },
])('gives "$password" where all letters count: $takesAllLetters', ({ takesAllLetters, typed, password }) => {
  const onChange = vi.fn()
  render(
    <RawIntlProvider value={appLocale.intl}>
      <PasswordInput aria-label="Password" onChange={onChange} takesAllLetters={takesAllLetters} />
    </RawIntlProvider>,
  )
  fireEvent.change(screen.getByLabelText('Password'), { target: { value: typed } })
  expect(onChange).toHaveBeenLastCalledWith(password)
})
