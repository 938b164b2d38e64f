import { useIntl } from 'react-intl'
import { useSendSelectedFeeInfoAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { ETranslations } from '@shared/locale/ETranslations'
import { SignatureConfirmItem } from '../details/SignatureConfirmItem'

/** What a single transaction uses up of the account's resources. */
export function ExtraInfoTron() {
  const { formatMessage } = useIntl()
  const [selected] = useSendSelectedFeeInfoAtom()
  const [fee, ...others] = selected?.feeInfos ?? []
  const resources = fee?.feeInfo.feeTron
  if (!resources || others.length > 0) return null
  const { requiredEnergy = 0, requiredBandwidth = 0 } = resources
  return (
    <SignatureConfirmItem>
      <SignatureConfirmItem.Label>
        {formatMessage({ id: ETranslations.global_resources })}
      </SignatureConfirmItem.Label>
      <SignatureConfirmItem.Value>
        {formatMessage(
          { id: ETranslations.global_energy_bandwidth_num },
          { num_1: requiredEnergy, num_2: requiredBandwidth },
        )}
      </SignatureConfirmItem.Value>
      <SignatureConfirmItem.Label>
        {formatMessage({ id: ETranslations.global_energy_bandwidth_transaction_desc })}
      </SignatureConfirmItem.Label>
    </SignatureConfirmItem>
  )
}
