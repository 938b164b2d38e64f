/*
 * Takes one phrase through the situations in which `mayHideCoins` says yes or no: added as new,
 * added again as one from elsewhere, with a network switched off, and after a transfer. It runs
 * against a background started for the test, in which the server's networks, the password prompt
 * and the transfer channel are stubbed. The steps build on each other, as each look depends on
 * what the ones before it have stored.
 */
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { startOwnBackground } from '@kit/testing/startOwnBackground'
import { FALLBACK_NETWORK_ID } from '@shared/constants/buildSettings'
import { EPasswordMode } from '@shared/enums/password'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { mayHideCoins } from './mayHideCoins'

it('tells of coins that may be left out: of a phrase from elsewhere or on another phone, and where a network is off', async () => {
  const backgroundApi = startOwnBackground()
  const {
    serviceAccount,
    serviceAllNetwork,
    serviceBatchCreateAccount,
    servicePassword,
    serviceVudadTransfer,
  } = backgroundApiProxy
  vi.spyOn(backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  const password = await servicePassword.encodeSensitiveText({ text: '123456' })
  await servicePassword.setPassword(password, EPasswordMode.PASSCODE)
  // Answered in advance, so that no step waits for somebody to type.
  vi.spyOn(backgroundApi.servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  const mnemonic = await serviceAccount.createMnemonic()
  // Without `isNewPhrase` the phrase isn't declared new, which is how the restored wallet below
  // differs. `look` stays bound to the wallet made here.
  const addWallet = async (isNewPhrase?: boolean) => {
    const { wallet, indexedAccount } = await serviceAccount.createHDWallet({ mnemonic, isNewPhrase })
    const account = {
      accountId: '',
      networkId: presetNetworksMap.zodoradaz.id,
      walletId: wallet.id,
      indexedAccountId: indexedAccount?.id,
      mergesDeriveTypes: false,
    }
    const addAccounts = () =>
      serviceBatchCreateAccount.addDefaultNetworkAccounts({
        walletId: wallet.id,
        indexedAccountId: indexedAccount?.id,
      })
    return { walletId: wallet.id, addAccounts, look: () => mayHideCoins(account) }
  }
  const { walletId, addAccounts, look } = await addWallet(true)
  // Coins wait for it on the local test chains.
  expect(await look()).toBe(true)
  await addAccounts()
  // The same wallet as before; the added accounts alone turn the answer.
  expect(await look()).toBe(false)
  await serviceAccount.removeWallet({ walletId })
  const restored = await addWallet()
  expect(await restored.look()).toBe(true)
  await serviceAccount.removeWallet(restored)
  const fresh = await addWallet(true)
  await fresh.addAccounts()

  const lookWithout = async (networkId: string) => {
    // Names a single network as off. The last look below can be false only if this choice replaces
    // the one before, as Polygon being off gives true.
    const disabledNetworks = { [networkId]: true }
    await serviceAllNetwork.updateAllNetworksState({ enabledNetworks: {}, disabledNetworks })
    return fresh.look()
  }
  expect(await lookWithout(presetNetworksMap.polygon.id)).toBe(true)
  // The local test chain, where the test coins are.
  expect(await lookWithout(FALLBACK_NETWORK_ID)).toBe(true)
  // Shown to nobody who hasn't asked for it.
  expect(await lookWithout(presetNetworksMap.tbtc.id)).toBe(false)

  // The channel runs what prepares the data but sends nothing, so no other phone is needed.
  vi.spyOn(backgroundApi.serviceVudadTransfer.channel, 'sendData').mockImplementation(async (prepare) => {
    await prepare()
  })
  const transferData = await serviceVudadTransfer.buildTransferData()
  await serviceVudadTransfer.sendTransferData({ transferData })
  // The network switched off last gave false by itself, so this yes comes from the transfer.
  expect(await fresh.look()).toBe(true)
})
