/*
 * Runs findMissingAddresses against a background started by the test itself. It sets a password,
 * creates a wallet from a phrase, adds two addresses and then looks for the rest. The last step
 * adds exactly what was found and searches again, which proves that the result can be fed back as
 * it is.
 */
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { startOwnBackground } from '@kit/testing/startOwnBackground'
import { EPasswordMode } from '@shared/enums/password'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { findMissingAddresses } from './findMissingAddresses'

const { eth, ltc, polygon, xrp } = presetNetworksMap

it('finds where a restored wallet could hold coins that it does not show', async () => {
  const backgroundApi = startOwnBackground()
  const { serviceAccount, servicePassword } = backgroundApiProxy
  const encode = (text: string) => servicePassword.encodeSensitiveText({ text })
  vi.spyOn(backgroundApi.serviceCustomRpc, 'fetchNetworkFromServer').mockResolvedValue([])
  const password = await encode('123456')
  await servicePassword.setPassword(password, EPasswordMode.PASSCODE)
  // Nobody is there to type, so the prompt answers at once with the password set above.
  vi.spyOn(backgroundApi.servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'
  const { wallet, indexedAccount } = await serviceAccount.createHDWallet({ mnemonic: await encode(phrase) })
  const indexedAccountId = indexedAccount?.id ?? ''
  // The first entry is also spread into the call as its own network and type, so the list needs at
  // least one.
  const add = (customNetworks: { networkId: string; deriveType: string }[]) =>
    serviceAccount.addHDOrHWAccountsFn({
      walletId: wallet.id,
      indexedAccountId,
      ...customNetworks[0],
      customNetworks,
    })
  await add([eth, ltc].map(({ id: networkId }) => ({ networkId, deriveType: 'default' })))

  const find = () => findMissingAddresses({ indexedAccountId, networks: [eth, polygon, ltc, xrp] })
  const missing = await find()
  // Polygon isn't missing though it was never added, as it shares Ethereum's address. Litecoin has
  // its default type already, so its two other types are left.
  expect(missing).toEqual([
    { networkId: ltc.id, deriveType: 'BIP84' },
    { networkId: ltc.id, deriveType: 'BIP44' },
    { networkId: xrp.id, deriveType: 'default' },
  ])
  await add(missing)
  expect(await find()).toEqual([])
})
