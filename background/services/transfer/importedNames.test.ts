/*
 * Checks what becomes of names when wallets are transferred between devices that also sync. One
 * test imports a backup with outdated names before or after the new device joins, and expects the
 * newer names to win on both. The other imports a wallet whose name is already taken by a
 * different one. The devices of both tests run against the same members, started once, so emails
 * and instance ids differ from round to round.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runMembers } from '@background/testing/runMembers'
import { encodeSensitiveTextAsync } from '@secret/index'
import { createMemberDevice } from '../cloudSync/testing/createMemberDevice'

let members: Awaited<ReturnType<typeof runMembers>>
beforeAll(async () => {
  members = await runMembers()
})
afterAll(async () => {
  await members.stop()
  vi.restoreAllMocks()
})

const masterPassword = 'correct horse battery'
const walletId = 'hd-1'
const networkId = 'evm--1'
const input = '0x9858effd232b4033e47d90003d41ec34ecaeda94'

/**
 * The order is that of the list nameAll takes: wallet, first account, second account, watched
 * account. That is why the results can be compared with names and formerNames directly.
 */
const readNames = async ({ localDb }: BackgroundApi) => {
  const db = await localDb.ready
  const wallet = db.get({ store: 'Wallet', id: walletId })
  const watched = db.getAll({ store: 'Account' }).filter(({ id }) => id.startsWith('watching'))
  return [wallet, ...db.getAll({ store: 'IndexedAccount' }), ...watched].map((record) => record?.name)
}

const nameAll = async (
  { localDb, serviceAccount }: BackgroundApi,
  [name, first, second, third]: string[],
) => {
  // The watched account is found by listing its wallet, whereas the ids of the HD accounts follow
  // from the wallet id and the index.
  const { accounts } = await localDb.getSingletonAccountsOfWallet({ walletId: 'watching' })
  await serviceAccount.setWalletNameAndAvatar({ walletId, name })
  await serviceAccount.setAccountName({ indexedAccountId: `${walletId}--0`, name: first })
  await serviceAccount.setAccountName({ indexedAccountId: `${walletId}--1`, name: second })
  await serviceAccount.setAccountName({ accountId: accounts[0]?.id, name: third })
}

/**
 * The former names are the ones in the backup. The others are given after it was made, which makes
 * them the newer ones.
 */
const formerNames = ['Pocket money', 'Cinema', 'Sweets', 'Grandma']
const names = ['Savings', 'Rent', 'Holidays', 'Grandmother']

it.each([true, false])(
  'replaces no newer name on devices that sync (sync first: %s)',
  async (isSyncFirst) => {
    const email = `${isSyncFirst}@example.org`
    const old = await createMemberDevice({ instanceId: `old${isSyncFirst}` })
    const data = await old.use(async (api) => {
      const { serviceAccount, serviceVudadTransfer } = api
      const mnemonic = await encodeSensitiveTextAsync({ text: `${'test '.repeat(11)}junk` })
      await serviceAccount.createHDWallet({ mnemonic })
      await serviceAccount.addHDOrHWAccountsFn({
        walletId,
        networkId,
        deriveType: 'default',
        indexes: [0, 1],
      })
      await serviceAccount.addWatchingAccount({ networkId, input })
      await nameAll(api, formerNames)
      const backup = await serviceVudadTransfer.buildTransferData()
      await serviceVudadTransfer.decryptTransferDataCredentials({ data: backup })
      return backup
    })
    // The backup is made before this device joins, and the renaming comes after, so the newer
    // names go through sync while the backup knows nothing of them.
    await old.join({ email, masterPassword })
    await old.use((api) => nameAll(api, names))

    const fresh = await createMemberDevice({ instanceId: `fresh${isSyncFirst}`, passcode: '222222' })
    // Joined first, the import meets a device that already takes part in sync. Otherwise the old
    // names are in place before sync starts.
    if (isSyncFirst) await fresh.join({ email, masterPassword })
    await fresh.use(async ({ serviceVudadTransfer: service }) => {
      const selectedTransferData = await service.getSelectedTransferData({ data, selectedItemMap: 'ALL' })
      expect(await service.startImport({ selectedTransferData })).toEqual({ success: true, errorsInfo: [] })
    })
    if (!isSyncFirst) {
      // Before it joins, the device can only know the names from the backup.
      expect(await fresh.use(readNames)).toEqual(formerNames)
      await fresh.join({ email, masterPassword })
    }
    expect([await old.use(readNames), await fresh.use(readNames)]).toEqual([names, names])
  },
)

it('tells a wallet from one of the same name, and leaves that name as it is on the other phone', async () => {
  const createWallet = async ({ serviceAccount }: BackgroundApi, text: string) =>
    serviceAccount.createHDWallet({ mnemonic: await encodeSensitiveTextAsync({ text }) })
  const listWallets = async ({ localDb }: BackgroundApi) =>
    (await localDb.getWallets()).wallets.flatMap(({ type, name }) => (type === 'hd' ? name : []))
  const member = { email: 'two@example.org', masterPassword }
  const old = await createMemberDevice({ instanceId: 'old' })
  await old.join(member)
  const data = await old.use(async (api) => {
    await createWallet(api, `${'test '.repeat(11)}junk`)
    const backup = await api.serviceVudadTransfer.buildTransferData()
    await api.serviceVudadTransfer.decryptTransferDataCredentials({ data: backup })
    return backup
  })
  const fresh = await createMemberDevice({ instanceId: 'fresh', passcode: '222222' })
  await fresh.join(member)
  await fresh.use(async (api) => {
    const { serviceVudadTransfer: service } = api
    // Another phrase than the one in the backup, so the import must add a second wallet and not
    // take this one for the same.
    await createWallet(api, `${'abandon '.repeat(11)}about`)
    const selectedTransferData = await service.getSelectedTransferData({ data, selectedItemMap: 'ALL' })
    await service.startImport({ selectedTransferData })
  })
  // The number that tells the two wallets apart stays on the importing phone: the first one must
  // not see its only wallet renamed.
  expect(await old.use(listWallets)).toEqual(['Wallet 1'])
  expect(await fresh.use(listWallets)).toEqual(['Wallet 1', 'Wallet 1 (2)'])
})
