import { useIntl } from 'react-intl'
import { useDecodedTxsAtom, useSendSelectedFeeInfoAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { ETranslations } from '@shared/locale/ETranslations'
import { CostRow } from '../confirm/CostRow'
import { writeFeeLimit } from './writeFeeLimit'

/** What a contract may take at most, where a site has set that and the estimate doesn't bind it. */
export function FeeLimit() {
  const { formatMessage } = useIntl()
  const [{ decodedTxs }] = useDecodedTxsAtom()
  const [fees] = useSendSelectedFeeInfoAtom()
  const limit = writeFeeLimit(decodedTxs[0]?.extraInfo, fees?.feeInfos[0]?.feeInfo)
  return limit && <CostRow name={formatMessage({ id: ETranslations.fee_max_fee })} amounts={[limit]} />
}
