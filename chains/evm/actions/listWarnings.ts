import { ZeroAddress } from 'ethers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import { EVMContractDecoder } from '../decoder/EVMContractDecoder'
import { raisesAllowance } from '../decoder/txDescriptionNames'

type FunctionCall = Pick<NonNullable<DecodedTxAction['functionCall']>, 'functionName' | 'args'>

/** Functions that let others take something, or no longer. */
export const leaveFunctions: readonly string[] = [
  'approve',
  'increaseAllowance',
  'increaseApproval',
  'setApprovalForAll',
]

const checkGivesLeave = ({ functionName, args: [to, what] = [] }: FunctionCall): boolean => {
  if (functionName === 'setApprovalForAll') return what === 'true'
  return functionName === 'approve' ? to !== ZeroAddress : raisesAllowance(functionName) && what !== '0'
}

/** An approval at a contract that manages those of many tokens, or among the calls that another one carries. */
export const checkHidesLeave = (data = '', depth = 0): boolean => {
  // Nobody honest packs calls that deep, and each layer is read once more.
  if (depth > 8) return true
  const decoder = new EVMContractDecoder()
  const allowance = decoder.parseAllowance({ data, value: 0n })?.args.toObject()
  if (allowance) return allowance.amount !== 0n && allowance.isAllowed !== false
  const calls = decoder.listCarriedCalls({ data })
  // In one place, a few thousand bytes hold millions of calls, and the page would read each.
  if (calls.reduce((length, carried) => length + carried.length, 0) > data.length) return true
  return calls.some((carried) => {
    const tx = { data: carried, value: 0n }
    const call = decoder.parseERC20(tx) ?? decoder.parseERC721(tx)
    if (!call) return checkHidesLeave(carried, depth + 1)
    return checkGivesLeave({ functionName: call.name, args: call.args.map(String) })
  })
}

/** Nothing leaves the account with such a call, and its name tells few people that anything may from then on. */
export function listWarnings({
  actions,
  data = '',
}: {
  actions: DecodedTxAction[]
  data?: string
}): string[] {
  const givesLeave =
    actions.some(({ functionCall }) => functionCall && checkGivesLeave(functionCall)) || checkHidesLeave(data)
  return givesLeave ? [appLocale.intl.formatMessage({ id: ETranslations.dapp_tx_gives_leave })] : []
}
