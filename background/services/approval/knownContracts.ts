import type { BackgroundApi } from '@background/api/BackgroundApi'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { splitIntoChunks } from '@shared/helpers/splitIntoChunks'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { listUsedContracts } from './listUsedContracts'

type Contracts = { backgroundApi: BackgroundApi; networkId: string; contracts: string[] }

const fold = ({ networkId, contracts }: Pick<Contracts, 'networkId' | 'contracts'>): string[] => [
  ...new Set(contracts.filter(Boolean).map((text) => foldEvmCase({ networkId, text }))),
]

/** What this device has signed there. A few histories at a time: a large wallet has thousands. */
async function findInHistory({ simpleDb }: BackgroundApi, networkId: string): Promise<string[]> {
  const start = buildAccountLocalAssetsKey({ networkId, accountAddress: '' })
  const keys = (await simpleDb.localHistory.getAllKeys()).filter((key) => key.startsWith(start))
  const contracts: string[] = []
  for (const items of splitIntoChunks({ items: keys, size: 50 })) {
    for (const { pendingTxs, confirmedTxs } of (await simpleDb.localHistory.getRows(items)).values()) {
      const own = [...pendingTxs, ...confirmedTxs].filter(({ isLocalCreated }) => isLocalCreated)
      contracts.push(...own.flatMap(({ decodedTx }) => listUsedContracts(decodedTx)))
    }
  }
  return fold({ networkId, contracts })
}

/** The user has agreed to them, on a page that named them. */
export async function rememberContracts({ backgroundApi, ...agreed }: Contracts): Promise<string[]> {
  const { networkId } = agreed
  const findFirst = () => findInHistory(backgroundApi, networkId)
  return backgroundApi.simpleDb.knownContracts.add({ networkId, contracts: fold(agreed), findFirst })
}

/**
 * Those that the user has never agreed to. Where they know none at all there is nothing to compare with: nobody reads
 * a warning that comes with each first swap.
 */
export async function listNewContracts({ backgroundApi, ...asked }: Contracts): Promise<string[]> {
  const contracts = fold(asked)
  if (contracts.length === 0) return []
  const known = await rememberContracts({ ...asked, backgroundApi, contracts: [] })
  return known.length === 0 ? [] : contracts.filter((contract) => !known.includes(contract))
}

/** Whether the user has agreed to this contract. */
export async function checkIsKnownContract({
  address,
  ...asked
}: Omit<Contracts, 'contracts'> & { address: string }): Promise<boolean> {
  const known = await rememberContracts({ ...asked, contracts: [] })
  return known.includes(foldEvmCase({ networkId: asked.networkId, text: address }))
}
