import { BigNumber } from 'bignumber.js'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

export type BtcAddress = {
  address: string
  path: string
  /** In coins; missing where nothing lies there, or nobody can tell. */
  amount?: string
}

type AccountOnNetwork = { accountId: string; networkId: string }

const unusedCount = 5

/** What lies at each address of the account, in coins. */
async function loadAmounts(account: AccountOnNetwork): Promise<Map<string, string>> {
  const { serviceAccountProfile, serviceNetwork } = backgroundApiProxy
  const [{ utxoList = [] }, { decimals }] = await Promise.all([
    serviceAccountProfile.fetchAccountDetails({ ...account, withUTXOList: true }),
    serviceNetwork.getNetwork(account),
  ])
  const sums = new Map<string, BigNumber>()
  for (const { address = '', value } of utxoList) {
    sums.set(address, new BigNumber(value).plus(sums.get(address) ?? 0))
  }
  return new Map(Array.from(sums, ([address, sum]) => [address, sum.shiftedBy(-decimals).toFixed()]))
}

/** The addresses of an account that takes a new one for each payment. */
export async function loadBtcAddresses({ usedCount, ...account }: AccountOnNetwork & { usedCount: number }) {
  const { serviceFreshAddress } = backgroundApiProxy
  const [unused, used, amounts] = await Promise.all([
    serviceFreshAddress.getBtcUnusedAddressesByPage({ ...account, page: 1, pageSize: unusedCount }),
    serviceFreshAddress.getBtcUsedAddressesByPage({ ...account, page: 1, pageSize: usedCount }),
    loadAmounts(account).catch(() => new Map<string, string>()),
  ])
  const withAmount = ({ address, path }: BtcAddress): BtcAddress => ({
    address,
    path,
    amount: amounts.get(address),
  })
  const next = unused.items.map(withAmount)
  return {
    unused: next.filter(({ amount }) => !amount),
    // Paid since the lists were last renewed.
    justUsed: next.filter(({ amount }) => amount),
    used: used.items.map(withAmount),
    usedTotal: used.total,
  }
}
