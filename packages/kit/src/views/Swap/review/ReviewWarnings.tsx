import { useIntl } from 'react-intl'
import { Alert } from '@components/index'
import type { SwapOrder } from '@kit/hooks/swap/build/SwapOrder'
import { listLosses } from '@kit/states/jotai/contexts/swap'
import { AddressRisk } from '@kit/views/SignatureConfirm/details/AddressRisk'
import { ETranslations } from '@shared/locale/ETranslations'
import { ApprovalAlert } from '../limit/ApprovalAlert'

type ReviewWarningsProps = { order: SwapOrder; isForOther: boolean; hasBegun: boolean }

/** What speaks against the order: who gets it, what it loses, and how much it lets the provider take. */
export function ReviewWarnings({ order, isForOther, hasBegun }: ReviewWarningsProps) {
  const { formatMessage } = useIntl()
  const { quote, receivingAddress } = order
  return (
    <>
      {isForOther && (
        <>
          <Alert type="warning" title={formatMessage({ id: ETranslations.swap_review_to_other })} />
          <AddressRisk address={receivingAddress} networkId={quote.toTokenInfo.networkId} />
        </>
      )}
      {/* In a small window, the form's own warnings are out of sight. */}
      {!hasBegun &&
        listLosses(quote).map(({ title = '', message }) => (
          <Alert key={title} type="warning" icon="InfoCircleOutline" title={title} description={message} />
        ))}
      <ApprovalAlert quote={quote} />
    </>
  )
}
