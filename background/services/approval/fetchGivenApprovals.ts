import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { GivenApproval } from '@background/dbs/simple/listGivenApprovals'
import { askInTime } from '@chains/base/nodes/askInTime'
import { vaultFactory } from '@chains/vaultFactory'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ServerContractApproval } from '@shared/types/contractApproval'

/** Some tokens take less than they were told to, but nobody has so much of one. */
const leastUnlimited = 2n ** 255n

const joinBySpender = ({
  networkId,
  approvals,
}: {
  networkId: string
  approvals: GivenApproval[]
}): ServerContractApproval[] =>
  [...new Set(approvals.map(({ spender }) => spender))].map((contractAddress) => {
    const given = approvals.filter(({ spender }) => spender === contractAddress)
    return {
      networkId,
      contractAddress,
      approvals: given.map(({ tokenAddress, allowance }) => ({
        tokenAddress,
        allowance,
        isInfiniteAmount: BigInt(allowance) >= leastUnlimited,
      })),
      latestApprovalTime: Math.max(...given.map(({ signedAt }) => signedAt)),
      highestRiskLevel: 0,
    }
  })

/**
 * Where no server tells of approvals: those that were signed on this device, with what the chain says is left of them.
 * While the node doesn't answer, each stays as it was known last.
 */
export async function fetchGivenApprovals({
  backgroundApi,
  ...account
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  accountAddress: string
}): Promise<{ contractApprovals: ServerContractApproval[]; isOld: boolean }> {
  const { localHistory } = backgroundApi.simpleDb
  const { networkId, accountAddress: owner } = account
  const known = await localHistory.getGivenApprovals(account)
  if (known.length === 0) return { contractApprovals: [], isOld: false }
  const vault = await vaultFactory.getVault(account)
  const node = { isOverrun: false }
  const ask = async (approvals: GivenApproval[]) => {
    const answers = await askInTime(() =>
      vault.fetchAllowances({ owner, approvals }).catch((error: unknown) => {
        node.isOverrun ||= readErrorFields(error).key === ETranslations.global_request_limit
        throw error
      }),
    )
    // A token that doesn't tell can't be moved by leave either.
    return answers && approvals.map((approval, index) => ({ ...approval, allowance: answers[index] ?? '0' }))
  }
  // A single token can keep its node busy for as long as it likes: that hides none of the others.
  const askEach = async () => (await Promise.all(known.map((approval) => ask([approval])))).flat()
  const told = (await ask(known)) ?? (node.isOverrun ? [] : await askEach())
  const answered = told.filter((approval) => approval !== undefined)
  if (answered.length > 0) await localHistory.updateGivenApprovals({ ...account, told: answered })
  const left = known
    .map((approval, index) => told[index] ?? approval)
    .filter(({ allowance }) => allowance !== '0')
  return {
    contractApprovals: joinBySpender({ networkId, approvals: left }),
    isOld: answered.length < known.length,
  }
}
