/*
 * Writes a struck-through fee next to the one that is really paid. It appears in three cases: the
 * fee is sponsored, Tron resources are rented, or they were claimed automatically. Which case
 * holds decides where the totals come from, and without any of them nothing is shown.
 */
import { useIntl } from 'react-intl'
import { Badge, SizableText, XStack } from '@components/index'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import {
  useMegafuelEligibleAtom,
  useSendSelectedFeeInfoAtom,
  useTronResourceRentalInfoAtom,
} from '@kit/states/jotai/contexts/signatureConfirm'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import type { TransferPayload } from '@shared/types/transferPayload'

/** What the fee would be, where somebody else pays it or it was made cheaper. */
export function OriginalFee({ transferPayload = {} }: { transferPayload?: TransferPayload }) {
  const { formatMessage } = useIntl()
  const currency = useCurrencySymbol()
  const [fees] = useSendSelectedFeeInfoAtom()
  const [{ sponsorable }] = useMegafuelEligibleAtom()
  const [{ isResourceRentalNeeded, isResourceRentalEnabled }] = useTronResourceRentalInfoAtom()
  const { isTronResourceAutoClaimed, txOriginalFee } = transferPayload
  // Needing a rental isn't enough: it must be switched on as well.
  const isRented = isResourceRentalNeeded && isResourceRentalEnabled
  if (!isRented && !isTronResourceAutoClaimed && !sponsorable) return null

  // A sponsored fee has its original totals kept apart; otherwise the minimum totals for display
  // serve.
  const known = sponsorable
    ? { native: fees?.originalTotalNative, fiat: fees?.originalTotalFiat }
    : { native: fees?.totalNativeMinForDisplay, fiat: fees?.totalFiatMinForDisplay }
  // The payload's own original fee goes before both sources above, even for a sponsored
  // transaction. If resources were claimed but that fee is absent, the totals above are used. A
  // total that isn't known becomes a dash.
  const { native = '-', fiat = '-' } =
    isTronResourceAutoClaimed && txOriginalFee
      ? { native: txOriginalFee.totalNative, fiat: txOriginalFee.totalFiat }
      : known
  // The symbol comes from the first fee info and is undefined until a fee is selected.
  const tokenSymbol = fees?.feeInfos[0]?.feeInfo.common.nativeSymbol
  const coins = numberFormat(native, {
    formatter: 'payment',
    formatterOptions: { tokenSymbol, keepLeadingZero: true },
  })
  const value = numberFormat(fiat, { formatter: 'value', formatterOptions: { currency } })
  // Only a sponsored fee gets the badge and the stronger text color; a rented or claimed one stays
  // subdued.
  return (
    <XStack alignItems="center" justifyContent="flex-end" gap="$2">
      <SizableText textDecorationLine="line-through" color={sponsorable ? '$text' : '$textSubdued'}>
        {`${coins} (${value})`}
      </SizableText>
      {sponsorable && (
        <Badge badgeType="success">{formatMessage({ id: ETranslations.vudad_status_free })}</Badge>
      )}
    </XStack>
  )
}
