import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { passwordBiologyAuthInfoAtom } from '@background/states/atoms'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { PasswordPromptDialogCancel } from '@shared/errors'
import { BiologyAuthSwitchContainer } from './BiologyAuthSwitchContainer'

test('only who enters the passcode can have a finger open the app', async () => {
  await passwordBiologyAuthInfoAtom.set({ isSupport: true, authType: ['fingerprint'] })
  const calls: unknown[] = []
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (...call) => {
    calls.push(call)
    throw new PasswordPromptDialogCancel()
  })
  render(<BiologyAuthSwitchContainer />)
  fireEvent.click(screen.getByRole('switch'))
  const question = [
    'servicePassword.promptPasswordVerify',
    { reason: EReasonForNeedPassword.ChangeProtection },
  ]
  await waitFor(() => expect(calls).toEqual([question]))
})
