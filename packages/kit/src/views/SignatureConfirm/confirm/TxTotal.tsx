import { useIntl } from 'react-intl'
import { Stack, useWarning } from '@components/index'
import { useDecodedTxsAtom } from '@kit/states/jotai/contexts/signatureConfirm'
import { ETranslations } from '@shared/locale/ETranslations'
import { CostRow } from './CostRow'
import { listTotals } from './listTotals'
import { useCoinCosts } from './useCoinCosts'

/** What the account will have less. */
export function TxTotal() {
  const { formatMessage } = useIntl()
  const [{ decodedTxs }] = useDecodedTxsAtom()
  const { fee, ...coins } = useCoinCosts()
  const totals = fee === undefined ? undefined : listTotals({ ...coins, decodedTxs, fee })
  const payments = decodedTxs
    .flatMap(({ actions }) => actions)
    .flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
    .filter(({ isOwn }) => !isOwn)
  return (
    // A site could put small ones before the one that takes all, where nobody would see it.
    <Stack id={useWarning(payments.length > 1)}>
      <CostRow isTotal name={formatMessage({ id: ETranslations.transaction_total })} amounts={totals} />
    </Stack>
  )
}
