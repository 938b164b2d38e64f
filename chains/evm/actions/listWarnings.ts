import { ZeroAddress } from 'ethers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import { raisesAllowance } from '../decoder/txDescriptionNames'

type FunctionCall = NonNullable<DecodedTxAction['functionCall']>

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

/** Nothing leaves the account with such a call, and its name tells few people that anything may from then on. */
export function listWarnings(actions: DecodedTxAction[]): string[] {
  const givesLeave = actions.some(({ functionCall }) => functionCall && checkGivesLeave(functionCall))
  return givesLeave ? [appLocale.intl.formatMessage({ id: ETranslations.dapp_tx_gives_leave })] : []
}
