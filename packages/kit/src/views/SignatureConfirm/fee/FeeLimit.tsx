import { useIntl } from 'react-intl'
import { useDecodedTxsAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { readFields } from '@shared/helpers/readFields'
import { ETranslations } from '@shared/locale/ETranslations'
import { CostRow } from '../confirm/CostRow'
import { writeCoins } from '../extraInfo/txExtraInfos'

/** What a contract may take at most, where a site has set that and the estimate doesn't bind it. */
export function FeeLimit() {
  const { formatMessage } = useIntl()
  const [{ decodedTxs }] = useDecodedTxsAtom()
  const limit = writeCoins(readFields(decodedTxs[0]?.extraInfo).feeLimit)
  return limit && <CostRow name={formatMessage({ id: ETranslations.fee_max_fee })} amounts={[limit]} />
}
