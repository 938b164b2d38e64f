import { buildBtcToLnPath, buildLightningAccountId } from '@shared/accounts/lightningIds'
import { KelvraInternalError, KelvraLocalError } from '@shared/errors'
import type { PreparedAccount } from '../../base/types'
import type { ClientLightning } from '../client/ClientLightning'
import { hashPublicKey } from './hashPublicKey'
import type { ApiMessage } from './LightningSigner'

/** Makes the accounts known to the Lightning service, once, and gives them the ids of Lightning accounts. */
export async function registerAccounts({
  accounts,
  client,
  isTestnet,
  sign,
}: {
  /** With the paths of the Bitcoin accounts behind them. */
  accounts: PreparedAccount[]
  client: ClientLightning
  isTestnet: boolean
  sign: (message: Pick<ApiMessage, 'msgPayload' | 'address' | 'path'>) => Promise<string>
}): Promise<PreparedAccount[]> {
  for (const { address, path, pub } of accounts) {
    if (!address) throw new KelvraInternalError('No address')
    if (await client.checkAccountExist(address)) continue
    const hashPubKey = hashPublicKey(pub)
    const template = await client.fetchSignTemplate(address, 'register')
    if (template.type !== 'register') throw new KelvraLocalError('Wrong signature type')
    const signature = await sign({ msgPayload: { ...template, pubkey: hashPubKey, address }, address, path })
    await client.createUser({ hashPubKey, address, signature, randomSeed: template.randomSeed })
  }
  return accounts.map((account) => ({
    ...account,
    id: buildLightningAccountId({ accountId: account.id, isTestnet }),
    path: buildBtcToLnPath({ path: account.path, isTestnet }),
  }))
}
