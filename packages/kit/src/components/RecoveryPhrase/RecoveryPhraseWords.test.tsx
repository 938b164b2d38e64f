/*
 * Uncovers the words while the app is unlocked, locks it, and then searches the memory for them.
 * Being gone from the screen wouldn't be enough.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { RawIntlProvider } from 'react-intl'
import { expect, test } from 'vitest'
import { passwordAtom, passwordPersistAtom } from '@background/states/atoms'
import { isInMemory } from '@kit/testing/isInMemory'
import { appLocale } from '@shared/locale/appLocale'
import { RecoveryPhraseWords } from './RecoveryPhraseWords'

test('whoever unlocks the app has to ask for the words again', async () => {
  await passwordPersistAtom.set((state) => ({ ...state, isPasswordSet: true }))
  // `act` lets React finish its updates and effects before the next line looks at the result.
  const lock = (unLock: boolean) => act(() => passwordAtom.set((state) => ({ ...state, unLock })))
  await lock(true)
  render(
    <RawIntlProvider value={appLocale.intl}>
      <RecoveryPhraseWords readWords={async () => ['abandon', 'ability']} />
    </RawIntlProvider>,
  )
  // While the words are covered, the button that shows them is the only one.
  fireEvent.click(screen.getByRole('button'))
  await screen.findByText('abandon')
  await lock(false)
  expect(isInMemory('abandon')).toBe(false)
})
