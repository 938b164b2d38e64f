import { fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, test, vi } from 'vitest'
import { appLocale } from '@shared/locale/appLocale'
import { PasswordInput } from './PasswordInput'

test.each([
  { takesAllLetters: false, password: 'grer 1' },
  { takesAllLetters: true, password: 'größer 1' },
  { takesAllLetters: true, password: 'größer 1', blank: '\u00A0' },
])(
  'a password is the same however its accents were written, and whether it was pasted: $password',
  ({ takesAllLetters, password, blank = ' ' }) => {
    const onChange = vi.fn()
    render(
      <RawIntlProvider value={appLocale.intl}>
        <PasswordInput aria-label="Password" onChange={onChange} takesAllLetters={takesAllLetters} />
      </RawIntlProvider>,
    )
    const text = `größer${blank}1`
    // What is pasted from a chat or a page often has marks around it.
    for (const value of [text.normalize('NFC'), text.normalize('NFD'), `\u200E${text}\u200B`]) {
      fireEvent.change(screen.getByLabelText('Password'), { target: { value } })
      expect(onChange).toHaveBeenLastCalledWith(password)
    }
  },
)
