import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { FetchAccountDetailsParams } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { AccountDetails } from '@shared/types/serverAccount'

type Background = { backgroundApi: BackgroundApi }

/** The record as it comes. Addresses that belong to no account are looked up as well. */
export async function fetchAccountInfo({
  accountId,
  networkId,
  ...request
}: FetchAccountDetailsParams): Promise<AccountDetails> {
  const vault = accountId
    ? await vaultFactory.getVault({ networkId, accountId })
    : await vaultFactory.getChainOnlyVault({ networkId })
  const reply = await vault.fetchAccountDetails({ ...request, accountId, networkId })
  return reply.data.data
}

export async function fetchAccountNativeBalance({
  backgroundApi: { serviceAccountProfile },
  account,
  networkId,
}: Background & { account: NetworkAccount; networkId: string }): Promise<AccountDetails> {
  const vault = await vaultFactory.getChainOnlyVault({ networkId })
  return serviceAccountProfile.fetchAccountInfo({
    accountId: account.id,
    networkId,
    accountAddress: account.addressDetail.displayAddress || account.address,
    xpub: await vault.getXpubFromAccount(account),
    withNetWorth: true,
  })
}

type AccountDetailsRequest = Omit<FetchAccountDetailsParams, 'accountId' | 'xpub' | 'signal'> & {
  accountId: string
}

/** The record, completed by the chain's vault. */
export async function fetchAccountDetails({
  backgroundApi: { serviceAccount, serviceAccountProfile },
  accountAddress: givenAddress,
  ...request
}: Background & AccountDetailsRequest): Promise<AccountDetails> {
  const { accountId, networkId } = request
  const account = { accountId, networkId }
  const [xpub, accountAddress] = await Promise.all([
    serviceAccount.getAccountXpub(account),
    givenAddress || serviceAccount.getAccountAddressForApi(account),
  ])
  const accountDetails = await serviceAccountProfile.fetchAccountInfo({ ...request, accountAddress, xpub })
  const vault = await vaultFactory.getVault(account)
  const details = await vault.fillAccountDetails({ accountDetails })
  const { balanceParsed: balance } = details
  if (balance !== undefined) {
    serviceAccountProfile.readBalances.set(`${accountId} ${networkId}`, { balance, readAt: Date.now() })
  }
  return details
}
