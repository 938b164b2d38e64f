import { useIntl } from 'react-intl'
import { useContractMapAtom } from '@kit/states/jotai/contexts/approvalList'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import { buildContractMapKey } from './approvalKeys'

/** As the wallet server knows it. */
export function useContractName(contract: { networkId: string; contractAddress: string }): string {
  const { formatMessage } = useIntl()
  const [{ contractMap }] = useContractMapAtom()
  const { label } = contractMap[buildContractMapKey(contract)] ?? {}
  return label ? cleanTokenName(label) : formatMessage({ id: ETranslations.global_unknown })
}
