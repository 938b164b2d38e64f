/*
 * Checks the rules by which devices agree on items without talking to each other: the same record
 * gives the same id and content everywhere, different wallets give different ids, and a record
 * without a shareable identity gives no item. The targets come from createSyncTargets, named by
 * device, and go through buildSyncItem. The last two tests cover what a change keeps of the item
 * it replaces, and how its time is chosen.
 */
import { expect, test } from 'vitest'
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { createDeviceWalletTarget, createSyncTargets } from '../testing/createSyncTargets'
import { buildSyncItem } from './buildSyncItem'
import { getChangeTime } from './getChangeTime'

/**
 * Lower than the 5 of the replaced item further down, where getChangeTime then gives max(1, 5 + 1)
 * = 6.
 */
const dataTime = 1

test.each(Object.values(EVudadCloudSyncDataType))('%s is the same item on every device', async (dataType) => {
  const [one, other] = await Promise.all(
    ['phone-a', 'phone-b'].map((device) =>
      buildSyncItem({ target: createSyncTargets(device)[dataType], dataTime }),
    ),
  )
  // Also fails when no item was built, as two undefined results would pass the comparison that
  // follows.
  expect(one?.id).toMatch(/^[0-9a-f]{64}$/)
  // Compares rawData too, so nothing that differs between the devices may get into the payload.
  expect(one).toEqual(other)
})

test('wallets of one device are told apart, and found again on another phone', async () => {
  const keysOn = (phone: string) =>
    Promise.all(
      [
        createDeviceWalletTarget(phone, { type: 'hw' }),
        createDeviceWalletTarget(phone, { type: 'hw', passphraseState: 'hidden' }),
        createDeviceWalletTarget(phone, { type: 'qr', xfp: 'aaaaaaaa' }),
        createDeviceWalletTarget(phone, { type: 'qr', xfp: 'bbbbbbbb' }),
      ].map(async (target) => (await buildSyncItem({ target, dataTime }))?.id),
    )
  const keys = await keysOn('phone-a')
  // A Set drops equal ids, so a size of 4 means that no two of these wallets share one.
  expect(new Set(keys).size).toBe(4)
  expect(await keysOn('phone-b')).toEqual(keys)
})

test('what no other device could find is not synced', async () => {
  const { Wallet, Account, CustomToken } = createSyncTargets('phone')
  const accountWith = (id: string) => ({ ...Account, account: { ...Account.account, id } })
  for (const target of [
    { ...Wallet, wallet: { ...Wallet.wallet, hash: undefined } },
    createDeviceWalletTarget('phone', { type: 'external' }),
    accountWith('watching--url'),
    accountWith('external--60--injected--ethereum'),
    accountWith("hd-1--m/44'/60'/0'/0/0"),
    { ...CustomToken, customToken: { ...CustomToken.customToken, accountXpubOrAddress: null } },
  ]) {
    // The target is the message, as the loop would not tell which one failed.
    expect(await buildSyncItem({ target, dataTime }), JSON.stringify(target)).toBeUndefined()
  }
})

test('a change keeps the fields that only newer versions know, and clears its own', async () => {
  const { AddressBook } = createSyncTargets('phone')
  const { memo: _memo, ...withoutMemo } = AddressBook.addressBookItem
  const known = await buildSyncItem({ target: AddressBook, dataTime: 5 })
  const rawData = JSON.stringify({ payload: { ...AddressBook.addressBookItem, color: 'green' } })
  const item = await buildSyncItem({
    target: { ...AddressBook, addressBookItem: { ...withoutMemo, name: 'Anna' } },
    dataTime,
    // Answers to the same id alone: if the new name led to another id, color and the time of 6
    // would be missing.
    findReplaced: (id) => (known?.id === id ? { ...known, rawData } : undefined),
  })
  // By a clock that is late, too.
  expect(item?.dataTime).toBe(6)
  const { payload } = JSON.parse(item?.rawData ?? '')
  expect(payload).toMatchObject({ name: 'Anna', color: 'green' })
  expect(payload).not.toHaveProperty('memo')
})

test('the later change has the later time, whatever the clocks say', () => {
  const minute = 60_000
  // 121 - 20 = 101 minutes, which is before the 102 below. Without the offset, 121 would win
  // although it came first.
  const onFastClock = getChangeTime({ localTime: 121 * minute, clockOffset: -20 * minute })
  const onRightClock = getChangeTime({ localTime: 102 * minute })
  expect(onRightClock).toBeGreaterThan(onFastClock)
  expect(getChangeTime({ localTime: 5, replacedTime: onRightClock })).toBeGreaterThan(onRightClock)
})
