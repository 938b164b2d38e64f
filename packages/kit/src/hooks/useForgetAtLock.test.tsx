import { act, fireEvent, render } from '@testing-library/react'
import { useState } from 'react'
import { RawIntlProvider } from 'react-intl'
import { expect, test } from 'vitest'
import { passwordAtom, passwordPersistAtom } from '@background/states/atoms'
import { PasswordInput } from '@kit/components/Password/PasswordInput'
import { PhaseInputArea } from '@kit/components/PhaseInputArea/PhaseInputArea'
import { leaveFor } from '@kit/testing/appState'
import { isInMemory } from '@kit/testing/isInMemory'
import { PrivateKeyInput } from '@kit/views/AddWallet/components/PrivateKeyInput'
import { appLocale } from '@shared/locale/appLocale'

function Fields() {
  const [key, setKey] = useState('')
  const [password, setPassword] = useState('')
  return (
    <>
      <PhaseInputArea />
      <PrivateKeyInput value={key} onChangeText={setKey} />
      <PasswordInput value={password} onChange={setPassword} />
    </>
  )
}

const findFields = () => [...document.querySelectorAll<HTMLInputElement>('input, textarea')]
const readFields = () => findFields().map(({ value }) => value)

test('what was typed as a secret waits for who was called away, and can’t be read behind the lock', async () => {
  await passwordPersistAtom.set((state) => ({ ...state, isPasswordSet: true, appLockDuration: 240 }))
  await passwordAtom.set((state) => ({ ...state, unLock: true }))
  render(
    <RawIntlProvider value={appLocale.intl}>
      <Fields />
    </RawIntlProvider>,
  )
  for (const field of findFields()) fireEvent.change(field, { target: { value: 'abandon' } })
  leaveFor(60)
  expect(readFields()).toEqual(Array(14).fill('abandon'))

  expect(isInMemory('abandon')).toBe(true)
  await act(() => passwordAtom.set((state) => ({ ...state, unLock: false })))
  expect(isInMemory('abandon')).toBe(false)
  expect(readFields()).toEqual(Array(14).fill(''))
  await act(() => passwordAtom.set((state) => ({ ...state, unLock: true })))
  fireEvent.change(findFields()[0], { target: { value: 'ability' } })
  expect(readFields()[0]).toBe('ability')
})
