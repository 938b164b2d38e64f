import { EParseTxComponentType } from '@shared/enums/txDisplay'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { TxDisplayComponent } from '@shared/types/txDisplay'
import { buildContractComponents } from './buildContractComponents'

type Params = { functionCall: NonNullable<DecodedTxAction['functionCall']> }

export function convertFunctionCallActionToSignatureConfirmComponent({
  functionCall: { functionName, to },
}: Params): TxDisplayComponent[] {
  return [
    { type: EParseTxComponentType.Default, label: 'Operation', value: functionName },
    ...buildContractComponents(to),
  ]
}
