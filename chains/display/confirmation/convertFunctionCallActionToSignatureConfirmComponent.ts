/*
 * Lays out a decoded contract call as display rows: the function's name, the rows for the
 * contract, then the arguments if there are any.
 */
import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { TxDisplayComponent } from '@shared/types/txDisplay'
import { buildContractComponents } from './buildContractComponents'
import { translate } from './translate'

type Params = { functionCall: NonNullable<DecodedTxAction['functionCall']> }

export function convertFunctionCallActionToSignatureConfirmComponent({
  functionCall: { functionName, to, args = [] },
}: Params): TxDisplayComponent[] {
  // One argument per line, with anything but a string as JSON: 'abc' and 5 become two lines. No
  // arguments give an empty text, which drops the row below.
  const data = args.map((arg) => (typeof arg === 'string' ? arg : JSON.stringify(arg))).join('\n')
  const describe = (label: string, value: string) =>
    ({ type: EParseTxComponentType.Default, label, value }) as const
  return [
    describe(translate(ETranslations.history_operation), functionName),
    ...buildContractComponents(to),
    // To whom, what and how much may stand nowhere else.
    ...(data ? [describe(translate(ETranslations.history_data), data)] : []),
  ]
}
