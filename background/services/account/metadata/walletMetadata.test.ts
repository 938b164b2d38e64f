/*
 * Runs the wallet metadata code against a test background with its own database. The cases cover
 * how a phrase is recognised, the completion of older wallets, the backup state and the Litecoin
 * key migration. Several of them reset or rerun a once-only step, since its flag decides whether
 * anything happens at all.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { listEvents } from '@background/testing/listEvents'
import { createTestBackground } from '@background/testing/createTestBackground'
import { EIndexedDBBucketNames } from '@background/dbs/local/records/EIndexedDBBucketNames'
import { encodeSensitiveTextAsync } from '@secret/index'
import { revealableSeedFromMnemonic } from '@secret/phrasesAndKeys'
import { passwordPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { FIRST_BTC_TAPROOT_ADDRESS_PATH } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EPasswordMode } from '@shared/enums/password'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { IMPL_LTC } from '@shared/networks/chainImpls'
import { hdWalletHashAndXfpBuilder } from './hdWalletHashAndXfpBuilder'

/**
 * Eleven times the same word and then the last one: the well-known test phrase of twelve words.
 */
const phrase = `${'abandon '.repeat(11)}about`
const password = await encodeSensitiveTextAsync({ text: '123456' })
/** Published with BIP86 for this phrase. */
const firstTaprootXpub =
  'xpub6BgBgsespWvERF3LHQu6CnqdvfEvtMcQjYrcRzx53QJjSxarj2afYWcLteoGVky7D3UKDP9QyrLprQ3VCECoY49yfdDEHGCtMMj92pReUsQ'
/**
 * Fixed values on purpose. Both are stored and compared between installations, so a change that
 * makes this fail would leave existing wallets unrecognised.
 */
const metadata = {
  hash: '5410d52b930902fe460516cebf970ca14f93881b429e61be271f5e986fed59db',
  xfp: `73c5da0a--${firstTaprootXpub}`,
}

// The password atom belongs to the module and not to one background, so it would carry over into
// the next case.
afterEach(async () => {
  vi.restoreAllMocks()
  await passwordPersistAtom.set(JOTAI_RESET)
})

async function setUp() {
  const { backgroundApi } = createTestBackground()
  await backgroundApi.servicePassword.setPassword(password, EPasswordMode.PASSCODE)
  return backgroundApi
}

it('recognises a phrase by what a hardware device reports of it, the same for ever', async () => {
  expect(await hdWalletHashAndXfpBuilder({ realMnemonic: phrase })).toEqual(metadata)
})

it('completes older wallets once, and again after a reset', async () => {
  const { localDb, serviceAccount } = await setUp()
  const rs = await revealableSeedFromMnemonic(phrase, password)
  await serviceAccount.createHDWalletWithRs({ rs, password })
  const airGapAccounts = [{ path: FIRST_BTC_TAPROOT_ADDRESS_PATH, extendedPublicKey: firstTaprootXpub }]
  // The device gives just the short fingerprint; the wallet gets the full one from it and the
  // exported taproot key.
  const qrDevice = { deviceId: 'device', name: 'Card', xfp: '73c5da0a' }
  const { wallet: qrWallet } = await serviceAccount.createQrWallet({ qrDevice, airGapAccounts })
  expect(qrWallet.xfp).toBe(metadata.xfp)

  const getFields = async () =>
    Promise.all(
      ['hd-1', qrWallet.id].map(async (walletId) => {
        const { hash, xfp } = await localDb.getWallet({ walletId })
        return { hash, xfp }
      }),
    )
  // A QR wallet has no hash, as its phrase never leaves the device.
  const complete = [metadata, { hash: undefined, xfp: metadata.xfp }]
  await serviceAccount.generateAllHdAndQrWalletsHashAndXfp({ password })
  expect(await getFields()).toEqual(complete)

  // Afterwards the HD wallet has neither value, and the QR wallet is back to the short fingerprint
  // that its device gave.
  await serviceAccount.clearAllWalletHashAndXfp()
  expect(await getFields()).toEqual([
    { hash: undefined, xfp: undefined },
    { hash: undefined, xfp: '73c5da0a' },
  ])
  // Goes through without a prompt thanks to the cached password, and completes the QR wallet too,
  // although only hd-1 was named.
  await serviceAccount.generateWalletsMissingMetaSilently({ walletId: 'hd-1' })
  expect(await getFields()).toEqual(complete)

  // A marker that a second run would overwrite with the real hash. It survives, so the flag did
  // stop that run.
  await localDb.updateWalletsHashAndXfp({ 'hd-1': { hash: 'kept' } })
  await serviceAccount.generateAllHdAndQrWalletsHashAndXfp({ password })
  expect((await getFields())[0].hash).toBe('kept')
})

it('takes only those wallets for backed up that were there before backups were kept track of', async () => {
  const { localDb, serviceAccount, simpleDb } = await setUp()
  const rs = await revealableSeedFromMnemonic(phrase, password)
  await localDb.createHDWallet({ password, rs })
  await serviceAccount.migrateHdWalletsBackedUpStatus()
  // Takes the flag back, so that the wallet made just now counts as one from before.
  await simpleDb.appStatus.setRawData({ hdWalletsBackupMigrated: false })
  // The app has just been updated, and the user is quick.
  await Promise.all([
    serviceAccount.migrateHdWalletsBackedUpStatus(),
    serviceAccount.createHDWalletWithRs({ rs, password, walletXfp: metadata.xfp }),
    serviceAccount.migrateHdWalletsBackedUpStatus(),
  ])
  // Leaves out the three entries that come before the two HD wallets.
  const getStatus = async () =>
    (await localDb.getAllWallets()).wallets.slice(3).map(({ backuped }) => backuped)
  // The older wallet is marked, and the one made while the migration was under way is not, even
  // with a second migration called after it.
  expect(await getStatus()).toEqual([true, false])

  const emit = vi.spyOn(appEventBus, 'emit')
  const update = (walletXfp: string) =>
    serviceAccount.updateHdWalletsBackedUpStatusForCloudBackup({
      publicData: { walletDetails: { any: { walletXfp } } },
    })
  // The short fingerprint isn't enough: it differs from the full one that the wallet has, so
  // nothing is marked.
  await update('73c5da0a')
  expect(await getStatus()).toEqual([true, false])
  await update(metadata.xfp)
  expect(await getStatus()).toEqual([true, true])
  // Two updates but one event, since the first of them changed nothing.
  expect(listEvents(emit, 'WalletUpdate')).toEqual([['WalletUpdate']])

  await serviceAccount.updateWalletBackupStatus({ walletId: 'hd-2', isBackedUp: false })
  expect(await getStatus()).toEqual([true, false])
  await expect(
    serviceAccount.updateWalletBackupStatus({ walletId: 'hd-9', isBackedUp: true }),
  ).rejects.toThrow('wallet not found')
})

it('writes Litecoin keys of hardware wallets anew, once', async () => {
  const { localDb, serviceAccount, simpleDb } = await setUp()
  // Without accounts there is nothing to convert, but the flag is set, which is why the next call
  // below leaves the keys alone.
  await serviceAccount.migrateHardwareLtcXPub()
  const impl = IMPL_LTC
  // Only the first account should change. The second has a taproot path, whose keys keep the xpub
  // form, the third is on Bitcoin, and the fourth belongs to an HD wallet.
  const accounts = [
    { id: "hw-1--m/84'/2'/0'", path: "m/84'/2'/0'", impl },
    { id: "hw-1--m/86'/2'/0'", path: "m/86'/2'/0'", impl },
    { id: "hw-1--m/84'/0'/0'", path: "m/84'/0'/0'", impl: 'btc' },
    { id: "hd-1--m/84'/2'/0'", path: "m/84'/2'/0'", impl },
  ].map((account) => ({
    ...account,
    name: '',
    type: EDBAccountType.UTXO,
    coinType: '2',
    pub: '',
    address: '',
    xpub: firstTaprootXpub,
    xpubSegwit: firstTaprootXpub,
  }))
  await localDb.withTransaction(EIndexedDBBucketNames.account, (tx) =>
    localDb.txAddRecords({ tx, name: 'Account', records: accounts }),
  )
  const getKeys = async () => (await localDb.getAllAccounts()).accounts.map(({ xpub }) => xpub?.slice(0, 4))
  await serviceAccount.migrateHardwareLtcXPub()
  expect(await getKeys()).toEqual(['xpub', 'xpub', 'xpub', 'xpub'])
  // Empties the app status and with it the flag, so that the migration runs for real this time.
  await simpleDb.appStatus.setRawData({})
  await serviceAccount.migrateHardwareLtcXPub()
  expect(await getKeys()).toEqual(['zpub', 'xpub', 'xpub', 'xpub'])
})
