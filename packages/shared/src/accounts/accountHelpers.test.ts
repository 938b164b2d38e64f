/*
 * Pins down the formats of wallet ids, account ids and derivation paths, by comparing built ids
 * with literal text or by reading them back. An account id starts with its wallet id and joins its
 * parts with two hyphens, which lets the helpers tell kind and owner from the text alone. The
 * later groups cover the networks an account can serve and the short form of addresses. The
 * helpers are called directly, without mocks or shared state, so the cases can run in any order.
 */
import { describe, expect, it } from 'vitest'
import { COINTYPE_ALLNETWORKS, COINTYPE_ETH, COINTYPE_LIGHTNING } from '@shared/networks/coinTypes'
import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'
import { accountHelpers } from './accountHelpers'

const helpers = accountHelpers

describe('wallet ids', () => {
  // The order counts: the loop below matches these entries with the tests by position, and takes
  // those after the third for others wallets.
  const ids = {
    hd: helpers.buildHdWalletId({ nextHD: 1 }),
    hw: helpers.buildHwWalletId({ dbDeviceId: helpers.buildDeviceDbId() }),
    qr: helpers.buildQrWalletId({ dbDeviceId: helpers.buildDeviceDbId(), xfpHash: '' }),
    imported: 'imported',
    watching: 'watching',
    external: 'external',
  }

  it('tell the kind of the wallet and of its accounts', () => {
    // Each pair stands at the position of its kind in ids.
    const tests = [
      [helpers.isHdWallet, helpers.isHdAccount],
      [helpers.isHwWallet, helpers.isHwAccount],
      [helpers.isQrWallet, helpers.isQrAccount],
      [helpers.isImportedWallet, helpers.isImportedAccount],
      [helpers.isWatchingWallet, helpers.isWatchingAccount],
      [helpers.isExternalWallet, helpers.isExternalAccount],
    ] as const
    for (const [at, walletId] of Object.values(ids).entries()) {
      const accountId = `${walletId}--60--0xabc`
      // For the hardware wallet, at is 1 and only the second answer may be true, so a check that
      // also accepts another kind fails here.
      expect(tests.map(([isWallet]) => isWallet({ walletId }))).toEqual(tests.map((_, other) => other === at))
      expect(tests.map(([, isAccount]) => isAccount({ accountId }))).toEqual(
        tests.map((_, other) => other === at),
      )
      // Positions 3, 4 and 5 are imported, watching and external.
      expect(helpers.isOthersWallet({ walletId })).toBe(at > 2)
      expect(helpers.getWalletIdFromAccountId({ accountId })).toBe(walletId)
    }
    expect(ids.hd).toBe('hd-1')
    // A missing id is answered with false rather than an error.
    expect(helpers.isHwWallet({ walletId: undefined })).toBe(false)
  })

  it('of hidden wallets begin with that of the standard one', () => {
    const dbDeviceId = helpers.buildDeviceDbId()
    // Both wallets compared below share device and type, so the id alone has to decide which one
    // is hidden.
    const wallet = {
      associatedDevice: dbDeviceId,
      id: helpers.buildHwWalletId({ dbDeviceId }),
      type: 'hw',
    } as const
    const hiddenId = helpers.buildHwWalletId({ dbDeviceId, passphraseState: 'tb1qstate' })
    expect(hiddenId.startsWith(wallet.id)).toBe(true)
    expect(helpers.isHwHiddenWallet({ wallet })).toBe(false)
    expect(helpers.isHwHiddenWallet({ wallet: { ...wallet, id: hiddenId } })).toBe(true)
  })
})

describe('account ids', () => {
  // A UTXO path that ends in 0/0 is cut to its account level, m/84'/0'/0', while one that ends in
  // 1/0 stays whole. With an idSuffix the path is not cut either, and the suffix follows it.
  // Lightning paths are cut without isUtxo being set.
  it.each([
    ["hd-1--m/44'/60'/0'/0/0", { path: "m/44'/60'/0'/0/0" }],
    ["hd-1--m/44'/60'/0'/0/0", { template: "m/44'/60'/0'/0/{index}", index: 0 }],
    ["hd-1--m/84'/0'/0'", { path: "m/84'/0'/0'/0/0", isUtxo: true }],
    ["hd-1--m/84'/0'/0'/1/0", { path: "m/84'/0'/0'/1/0", isUtxo: true }],
    ["hd-1--m/84'/0'/0'/0/0--P2WPKH", { path: "m/84'/0'/0'/0/0", isUtxo: true, idSuffix: 'P2WPKH' }],
    ["hd-1--m/44'/1'/0'", { path: "m/44'/1'/0'/0/0", networkImpl: 'lightning' }],
  ])('%s', (id, account) => {
    expect(helpers.buildHDAccountId({ walletId: 'hd-1', ...account })).toBe(id)
  })

  it('of single accounts carry key, encoding and address', () => {
    // Both keys are given to show that the id takes xpub and leaves pub out.
    const key = { coinType: '60', xpub: 'xpub', pub: 'pub' }
    expect(helpers.buildImportedAccountId({ ...key, address: 'addr' })).toBe('imported--60--xpub--addr')
    // The missing key leaves no empty part between the coin type and the address.
    expect(helpers.buildWatchingAccountId({ coinType: '0', address: 'addr', addressEncoding: 'P2TR' })).toBe(
      'watching--0--addr--P2TR',
    )
    // A URL account needs neither key nor address, unlike other watching accounts.
    expect(
      helpers.isUrlAccountFn({ accountId: helpers.buildWatchingAccountId({ isUrlAccount: true }) }),
    ).toBe(true)
  })

  it('of external accounts name the connection: a provider of the page wins over WalletConnect', () => {
    // All three connections are present at first. Removing them one by one shows the order:
    // injected, then EIP-6963, then WalletConnect.
    const info: ExternalWalletConnectionInfo = {
      walletConnect: { impl: 'evm', topic: 'abc' },
      evmEIP6963: { info: { uuid: '1', name: 'Other', icon: '', rdns: 'com.other' } },
      evmInjected: { global: 'ethereum', name: 'Injected' },
    }
    const build = (connectionInfo: ExternalWalletConnectionInfo, networkId?: string) =>
      helpers.buildExternalAccountId({ connectionInfo, networkId })
    // The id names the coin type and not evm--137, so one account serves different EVM networks.
    expect(build(info, 'evm--137')).toBe(`external--${COINTYPE_ETH}--injected--ethereum`)
    expect(build({ ...info, evmInjected: undefined }, 'evm--1')).toBe(
      `external--${COINTYPE_ETH}--eip6963--com.other`,
    )
    // For EVM only the implementation enters the id, while for Solana the whole network id does.
    // The network asked for decides this, not the impl of the connection, which is evm in both
    // lines.
    expect(build({ walletConnect: info.walletConnect }, 'evm--137')).toBe('external--wc--abc--evm')
    expect(build({ walletConnect: info.walletConnect }, 'sol--101')).toBe('external--wc--abc--sol--101')
    // WalletConnect demands a network id even where the injected provider would win.
    expect(() => build(info)).toThrow('walletconnect account required networkId ')
  })

  it('refuse what they would be ambiguous without', () => {
    expect(() => helpers.buildHDAccountId({ walletId: 'hd-1' })).toThrow('template or path must be provided')
    // A template alone would give every account of the wallet the same id.
    expect(() => helpers.buildHDAccountId({ walletId: 'hd-1', template: 'm' })).toThrow(
      'index must be provided',
    )
    expect(() => helpers.buildImportedAccountId({ coinType: '60' })).toThrow('publicKey is not defined')
    // Neither key nor address is given. An address alone was enough for the watching account
    // above.
    expect(() => helpers.buildWatchingAccountId({ coinType: '60' })).toThrow('publicKey is not defined')
    expect(() => helpers.buildExternalAccountId({})).toThrow('accountId is empty')
  })

  it('are read back by the reverse of their builders', () => {
    // Two digits make sure that the index is read as a whole, and it must come back as a number.
    const indexedAccountId = helpers.buildIndexedAccountId({ walletId: 'hd-1', index: 12 })
    expect(helpers.parseIndexedAccountId({ indexedAccountId })).toEqual({ walletId: 'hd-1', index: 12 })

    // The index fills the template, so the path part of the id ends in /12, from which the indexed
    // account id is rebuilt.
    const allNetworks = { walletId: 'hd-1', template: `${COINTYPE_ALLNETWORKS}/{index}`, index: 12 }
    const accountId = helpers.buildHDAccountId(allNetworks)
    expect(helpers.isAllNetworkMockAccount({ accountId })).toBe(true)
    // An indexed account id has the same wallet and index but lacks the coin type that marks all
    // networks.
    expect(helpers.isAllNetworkMockAccount({ accountId: indexedAccountId })).toBe(false)
    expect(helpers.buildAllNetworkIndexedAccountIdFromAccountId({ accountId })).toBe(indexedAccountId)

    const credentialId = helpers.buildTonMnemonicCredentialId({ accountId: 'imported--607--pub--TON_V4R2' })
    expect(helpers.isTonMnemonicCredentialId(credentialId)).toBe(true)
    // The credential id keeps the imported prefix and so passes for an account too. Only
    // isTonMnemonicCredentialId tells the two apart.
    expect(helpers.isImportedAccount({ accountId: credentialId })).toBe(true)
    expect(helpers.getAccountIdFromTonMnemonicCredentialId({ credentialId })).toBe(
      'imported--607--pub--TON_V4R2',
    )

    // The full form joins the short fingerprint with the first Taproot key, and only this form
    // counts as valid.
    const xfp = helpers.buildFullXfp({ xfp: '1a2b3c4d', firstTaprootXpub: 'xpub' })
    expect([xfp, '1a2b3c4d', undefined].map((value) => helpers.isValidWalletXfp({ xfp: value }))).toEqual([
      true,
      false,
      false,
    ])
    // A value that is short already comes back unchanged, so callers may pass either form.
    expect([xfp, '1a2b3c4d'].map((value) => helpers.getShortXfp({ xfp: value }))).toEqual([
      '1a2b3c4d',
      '1a2b3c4d',
    ])
  })

  it('keep a history entry when the server names it, in any letter case of the address', () => {
    const entry = { networkId: 'evm--1', accountAddress: '0xAbC', txid: '0x12' }
    const id = helpers.buildLocalHistoryId(entry)
    // The server's key has the address in lower case, yet the id must equal the one built from
    // 0xAbC, else one transaction would be listed twice.
    expect(helpers.buildLocalHistoryId({ ...entry, $key: 'evm--1_0xabc_0x12' })).toBe(id)
    // Shows that the match above doesn't come from ignoring the transaction.
    expect(helpers.buildLocalHistoryId({ ...entry, txid: '0x13' })).not.toBe(id)
  })
})

describe('paths', () => {
  it('of Lightning and Bitcoin turn into each other', () => {
    // Account 3 is carried over in both directions, while purpose and coin type are exchanged: 84'
    // and 0' become 44' and the Lightning coin type.
    const path = "m/84'/0'/3'"
    const lightning = helpers.buildBtcToLnPath({ path, isTestnet: false })
    expect(lightning).toBe(`m/44'/${COINTYPE_LIGHTNING}'/3'`)
    expect(helpers.buildLnToBtcPath({ path: lightning, isTestnet: false })).toBe(path)
    // A mainnet path asked for as testnet must fail instead of giving a path on the wrong network.
    expect(() => helpers.buildLnToBtcPath({ path: lightning, isTestnet: true })).toThrow()
    // Only the path is rewritten, so the account stays with its wallet.
    expect(helpers.buildLightningAccountId({ accountId: `hd-1--${path}`, isTestnet: false })).toBe(
      `hd-1--${lightning}`,
    )
  })

  it('are cut around the index and at the end', () => {
    // The index goes together with its hardening mark and the slashes around it, so neither piece
    // has a slash at the cut.
    expect(helpers.slicePathTemplate("m/44'/60'/{index}'/0/0")).toEqual({
      pathPrefix: "m/44'/60'",
      pathSuffix: '0/0',
    })
    // Of the five levels after m, the last two go and three remain.
    expect(helpers.removePathLastSegment({ path: "m/44'/60'/0'/0/0", removeCount: 2 })).toBe("m/44'/60'/0'")
    expect(helpers.formatUtxoPath("m/84'/0'/0'/0/5")).toBe("m/84'/0'/0'")
  })

  // Each row breaks one rule. Levels are counted after m, so in the last row level 3 is the
  // unhardened 0.
  it.each([
    ["44'/0'/0'/0/0", 'Invalid UTXO path: path should start with "m"'],
    ["m/44'/0'", 'Invalid UTXO path: path should have at least three hardened levels'],
    ["m/44'/0'/0", 'Invalid UTXO path: level 3 should be hardened'],
  ])('%s is refused', (path, message) => {
    expect(() => helpers.formatUtxoPath(path)).toThrow(message)
  })

  // An explicit pathIndex comes first, even when it is 0, then the indexed account id, then the
  // comparison of template and path. The fourth row gives undefined because 5' is hardened where
  // the template's index is not.
  it.each([
    [{ pathIndex: 0, indexedAccountId: 'hd-1--3' }, 0],
    [{ indexedAccountId: 'hd-1--3' }, 3],
    [{ template: "m/44'/0'/{index}'", path: "m/44'/0'/7'" }, 7],
    [{ template: "m/44'/60'/0'/0/{index}", path: "m/44'/60'/0'/0/5'" }, undefined],
    [{}, undefined],
  ])('the index of %j is %s', (account, index) => {
    expect(helpers.getHDAccountPathIndex({ account })).toBe(index)
  })
})

describe('networks of an account', () => {
  const evm = { impl: 'evm', createAtNetwork: 'evm--1' }

  // Without a list, the implementation decides, so an account made on evm--1 serves evm--137. A
  // list of networks is exact: Juno doesn't include Osmosis, though both are Cosmos. An account
  // with no limits serves what it is asked for.
  it.each([
    [evm, 'evm--137', true],
    [evm, 'btc--0', false],
    [evm, 'aggregate--0', true],
    [{ impl: 'cosmos', networks: ['cosmos--juno-1'] }, 'cosmos--osmosis-1', false],
    [{}, 'btc--0', true],
  ])('%j serves %s: %s', (account, networkId, isCompatible) => {
    expect(helpers.isAccountCompatibleWithNetwork({ account, networkId })).toBe(isCompatible)
  })

  // A network the account can serve is returned as asked. Otherwise the answer falls back to the
  // network of creation or to the listed one, and to undefined where the account names neither.
  it.each([
    [evm, 'evm--137', 'evm--137'],
    [evm, 'btc--0', 'evm--1'],
    [evm, 'zodoradaz--0', 'zodoradaz--0'],
    [{ impl: 'evm' }, 'btc--0', undefined],
    [{ impl: 'cosmos', networks: ['cosmos--juno-1'] }, 'cosmos--osmosis-1', 'cosmos--juno-1'],
    [{}, undefined, undefined],
  ])('%j asked for %s is shown on %s', (account, networkId, shown) => {
    expect(helpers.getAccountCompatibleNetwork({ account, networkId })).toBe(shown)
  })

  it('gives fresh Bitcoin addresses to HD and hardware accounts only', () => {
    // The defaults meet every condition but the kind of account, so each later check switches off
    // just one.
    const isEnabled = (accountId: string, networkId = 'btc--0', enableBTCFreshAddress = true) =>
      helpers.isEnabledBtcFreshAddress({ accountId, networkId, enableBTCFreshAddress })
    const path = "m/84'/0'/0'"
    expect(
      [`hd-1--${path}`, `hw-1--${path}`, `qr-1--${path}`, 'imported--0--x'].map((id) => isEnabled(id)),
    ).toEqual([true, true, false, false])
    expect(isEnabled(`hd-1--${path}`, 'ltc--0')).toBe(false)
    expect(isEnabled(`hd-1--${path}`, 'btc--0', false)).toBe(false)
  })
})

it('shortens addresses only when that saves something', () => {
  // Six characters at the front and four at the end are kept of eighteen.
  expect(helpers.shortenAddress({ address: '0x1234567890abcdef' })).toBe('0x1234…cdef')
  // With a trailing length of 0 nothing may follow the ellipsis. Slicing from minus zero would
  // append the whole address.
  expect(helpers.shortenAddress({ address: '0x1234567890abcdef', trailingLength: 0 })).toBe('0x1234…')
  // The chain's name is removed before counting, else the six leading characters would be the same
  // for all its addresses.
  expect(helpers.shortenAddress({ address: 'kaspa:qzqu59m0ar0r3wm4' })).toBe('qzqu59…3wm4')
  // Ten characters are exactly six plus four, so nothing is cut.
  expect(['', '0x12345678'].map((address) => helpers.shortenAddress({ address }))).toEqual(['', '0x12345678'])
})
