import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { startOwnBackground } from '@kit/testing/startOwnBackground'
import { EPasswordMode } from '@shared/enums/password'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { mayHideCoins } from './mayHideCoins'

it('expects coins on other networks only of a phrase from elsewhere, also if it was once made here', async () => {
  const backgroundApi = startOwnBackground()
  const { serviceAccount, servicePassword } = backgroundApiProxy
  vi.spyOn(backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  const password = await servicePassword.encodeSensitiveText({ text: '123456' })
  await servicePassword.setPassword(password, EPasswordMode.PASSCODE)
  vi.spyOn(backgroundApi.servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  const mnemonic = await serviceAccount.createMnemonic()
  const addWallet = async (isNewPhrase?: boolean) => {
    const { wallet, indexedAccount } = await serviceAccount.createHDWallet({ mnemonic, isNewPhrase })
    const mayHide = await mayHideCoins({
      accountId: '',
      networkId: presetNetworksMap.zodoradaz.id,
      walletId: wallet.id,
      indexedAccountId: indexedAccount?.id,
      mergesDeriveTypes: false,
    })
    return { walletId: wallet.id, mayHide }
  }
  const { walletId, mayHide } = await addWallet(true)
  expect(mayHide).toBe(false)
  await serviceAccount.removeWallet({ walletId })
  expect((await addWallet()).mayHide).toBe(true)
})
