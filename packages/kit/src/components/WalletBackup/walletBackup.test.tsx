import { act, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { cloudBackupStatusAtom } from '@background/states/atoms'
import { rootNavigationRef } from '@components/index'
import { FullWindowOverlayContainer } from '@kit/provider/Container/FullWindowOverlayContainer'
import { ThemeProvider } from '@kit/provider/ThemeProvider'
import { EPasswordMode } from '@shared/enums/password'
import { WalletBackupPreCheckContainer } from '.'

const { serviceAccount, servicePassword } = backgroundApiProxy
const encode = (text: string) => servicePassword.encodeSensitiveText({ text })

test('a wallet counts as backed up once it is, and until then the user is led to its backup', async () => {
  const dispatch = vi.spyOn(rootNavigationRef, 'dispatch').mockReturnValue()
  await servicePassword.setPassword(await encode('123456'), EPasswordMode.PASSCODE)
  const phrase = 'test test test test test test test test test test test junk'
  await serviceAccount.createHDWallet({ mnemonic: await encode(phrase), isWalletBackedUp: false })
  render(
    <ThemeProvider>
      <FullWindowOverlayContainer />
      <WalletBackupPreCheckContainer />
      <i>ready</i>
    </ThemeProvider>,
  )
  await screen.findByText('ready')
  const isNotBackedUp = (walletId: string) => act(() => serviceAccount.checkIsWalletNotBackedUp({ walletId }))
  for (const walletId of ['', 'imported', 'hw-1']) expect(await isNotBackedUp(walletId)).toBe(false)
  expect(screen.queryByRole('dialog')).toBeNull()

  expect(await isNotBackedUp('hd-1')).toBe(true)
  fireEvent.click(await screen.findByRole('button', { name: 'Back up' }))
  await screen.findByRole('button', { name: 'Back up by hand' })
  expect(screen.queryByRole('button', { name: 'Google Drive' })).toBeNull()
  await act(() =>
    cloudBackupStatusAtom.set((status) => ({
      ...status,
      supportCloudBackup: true,
      cloudBackupProviderName: 'Google Drive',
    })),
  )
  await screen.findByRole('button', { name: 'Google Drive' })
  fireEvent.click(await screen.findByRole('button', { name: 'Back up by hand' }))
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
  const { payload } = Object(dispatch.mock.lastCall?.[0])
  expect(payload.params.params).toMatchObject({ params: { walletId: 'hd-1' } })

  await serviceAccount.updateWalletBackupStatus({ walletId: 'hd-1', isBackedUp: true })
  expect(await isNotBackedUp('hd-1')).toBe(false)
})
