/*
 * Follows agents' keys from preparing and storing to reading them back, and checks that a key goes
 * when its user's account is removed. Two users with the same agent name show that only the
 * removed one's key is affected. A table then tests the rule behind this, shouldDeleteCredential,
 * by itself and without a database.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { encodeSensitiveTextAsync } from '@secret/index'
import { PERPS_NETWORK_ID } from '@shared/constants/perps'
import { EHyperLiquidAgentName } from '@shared/enums/hyperLiquidAgentName'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { createAccountTestSet, evmAddress, evmKey } from '../../../testing/createAccountTestSet'
import { shouldDeleteCredential } from './shouldDeleteCredential'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * Changing `f39f` to `f390` alters one digit, which gives a second user with an address of the
 * same form.
 */
const userAddresses = [evmAddress, evmAddress.replace('f39f', 'f390')]

it('keeps the keys of agents until their user’s account is removed', async () => {
  const { backgroundApi, localDb, prompt } = await createAccountTestSet()
  const { serviceAccount } = backgroundApi
  // Encoded with `0x` in front, so the comparison below also shows that the prefix is kept.
  const privateKey = await encodeSensitiveTextAsync({ text: `0x${evmKey}` })
  const accounts = []
  for (const userAddress of userAddresses) {
    const agent = { userAddress, agentName: EHyperLiquidAgentName.Official }
    const prepared = await serviceAccount.prepareHyperLiquidAgentCredential({
      ...agent,
      privateKey,
      validUntil: 1,
    })
    // Both users' agents have the same key, so `evmAddress` is the agent's address in both rounds,
    // even where the user's address differs.
    expect(prepared.credential).toEqual({
      ...agent,
      privateKey: `0x${evmKey}`,
      agentAddress: evmAddress,
      validUntil: 1,
    })
    await localDb.addHyperLiquidAgentCredential(prepared)
    expect(await serviceAccount.getHyperLiquidAgentCredential(agent)).toEqual(prepared.credential)
    // Gives each user an account in the database, so that there is one to remove later.
    const watching = { input: userAddress, networkId: PERPS_NETWORK_ID }
    accounts.push(...(await serviceAccount.addWatchingAccount(watching)).accounts)
  }
  expect(prompt.mock.calls.every(([options]) => options?.reason === EReasonForNeedPassword.Default)).toBe(
    true,
  )
  // The key is passed without encoding, and it is this that must be refused, whatever else is
  // wrong with the agent.
  const broken = { userAddress: '', agentName: EHyperLiquidAgentName.Official, validUntil: 1 }
  await expect(
    serviceAccount.prepareHyperLiquidAgentCredential({ ...broken, privateKey: evmKey }),
  ).rejects.toThrow('not encoded')

  // Adding an account can return before its address is on record. The removal waits for the second
  // user's, so that this user counts as still having an account.
  await vi.waitFor(async () => {
    const query = { networkId: PERPS_NETWORK_ID, normalizedAddress: userAddresses[1] ?? '' }
    expect(await localDb.getAddressByNetworkImpl(query)).toBeDefined()
  }, 10_000)
  await serviceAccount.removeAccount({ account: accounts[0] })
  // The ids are split at `--`, and the second part is the user's address.
  const listUsers = async () =>
    (await localDb.getAllHyperLiquidAgentCredentials()).map(({ id }) => id.split('--')[1])
  // The keys may go only after removeAccount has returned, so the list is polled. The first user's
  // key must vanish and the second's must stay.
  await vi.waitFor(async () => expect(await listUsers()).toEqual([userAddresses[1]]), { timeout: 5000 })
})

// `wallets` maps a wallet's id to the account that has the address there. A removed wallet is
// looked up among the ids, an account among the values: `watching` given as an account id doesn't
// match, though a wallet is called that. In the fourth row the indexed account would match, but
// the wallet given with it has no entry, so the answer is false. No owners, or nothing named as
// removed, gives false too.
it.each([
  [undefined, { walletId: 'hd-1' }, false],
  [{ 'hd-1': 'hd-1--0' }, { walletId: 'hd-1' }, true],
  [{ 'hd-1': 'hd-1--0' }, { walletId: 'hd-2' }, false],
  [{ 'hd-1': 'hd-1--0' }, { walletId: 'hd-2', indexedAccountId: 'hd-1--0' }, false],
  [{ 'hd-1': 'hd-1--0' }, { indexedAccountId: 'hd-1--0' }, true],
  [{ watching: 'watching--60--a' }, { accountId: 'watching--60--a' }, true],
  [{ watching: 'watching--60--a' }, { accountId: 'watching' }, false],
  [{ watching: 'watching--60--a' }, {}, false],
])('with the owners %j, what is removed with %j includes the agent: %s', (wallets, deletedInfo, expected) => {
  // For the first row this passes on undefined itself, so a missing record is tested and not one
  // without owners.
  const addressRecord = wallets && { id: '', wallets }
  expect(shouldDeleteCredential({ addressRecord, deletedInfo })).toBe(expected)
})
