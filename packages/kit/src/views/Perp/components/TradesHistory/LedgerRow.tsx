/*
 * Turns one ledger update into a history row with a title, a signed amount and, for withdrawals,
 * the fee. The update's type is first refined into a display kind with the help of the user's
 * address, as one transfer is incoming for one side and outgoing for the other. That kind then
 * picks title and sign and goes into the calculation of the amount. The sign in turn picks the
 * colour.
 */
import { useIntl } from 'react-intl'
import { SizableText, type ColorValue } from '@components/index'
import type { PerpsLedgerUpdate } from '@kit/states/jotai/contexts/perps'
import { ETranslations } from '@shared/locale/ETranslations'
import { formatWholeAmount } from '@shared/numbers/formatWholeAmount'
import { numberFormat } from '@shared/numbers/numberFormat'
import { Amount } from '../OrderInfoPanel/PositionRow/Amount'
import { HistoryRow } from './HistoryRow'
import { calculateAmount, getDisplayType } from './ledgerRows'

/**
 * Written in front of the amount; empty where the entry is neither a gain nor a loss, or its kind
 * isn't known.
 */
type Sign = '+' | '-' | ''

/** By display kind: its title, and whether the money came in. */
const kinds = new Map<string, [ETranslations, Sign]>([
  ['deposit', [ETranslations.perp_account_deposit, '+']],
  ['withdraw', [ETranslations.perp_account_withdrawal, '-']],
  ['internalTransferIn', [ETranslations.perp_account_transfer_in, '+']],
  ['internalTransferOut', [ETranslations.perp_account_transfer_out, '-']],
  ['subAccountTransferIn', [ETranslations.perp_account_subaccount_in, '+']],
  ['subAccountTransferOut', [ETranslations.perp_account_subaccount_out, '-']],
  // What the account was worth then.
  ['liquidation', [ETranslations.perp_account_liquidation, '']],
])

function describeKind(displayType: string, delta: PerpsLedgerUpdate['delta']): [ETranslations, Sign] {
  // Comes before the lookup because the direction lies in toPerp and not in the kind: with toPerp
  // set, the money came from spot and gets a plus, otherwise it went to spot and gets a minus.
  if (delta.type === 'accountClassTransfer') {
    return delta.toPerp
      ? [ETranslations.perp_account_from_spot, '+']
      : [ETranslations.perp_account_to_spot, '-']
  }
  // A kind missing from the map still gets a row, under a general title and without a sign, so no
  // update drops out of the list.
  return kinds.get(displayType) ?? [ETranslations.perp_account_other, '']
}

/**
 * Only incoming money stands out. What leaves has the ordinary text colour and is told apart by
 * its minus.
 */
const colors: Record<Sign, ColorValue> = { '+': '$green11', '-': '$text', '': '$text' }

/** Only of a spot transfer, the amount is taken in dollars. */
const writeAmount = (amount: string, delta: PerpsLedgerUpdate['delta']) =>
  'token' in delta && delta.type !== 'spotTransfer'
    ? `${formatWholeAmount(amount)} ${delta.token}`
    : numberFormat(amount, { formatter: 'value', formatterOptions: { currency: '$' } })

type LedgerRowProps = { update: PerpsLedgerUpdate; userAddress?: string; isMobile: boolean }

/** Money that came into the account or left it. */
export function LedgerRow({ update: { time, delta }, userAddress, isMobile }: LedgerRowProps) {
  const { formatMessage } = useIntl()
  // Has to come first, since both describeKind and calculateAmount work from it.
  const displayType = getDisplayType(delta.type, delta, userAddress)
  const [titleId, sign] = describeKind(displayType, delta)
  // Amount and fee go through the same writeAmount with the same delta, so both are in one unit:
  // the token's if the delta names one, dollars if it doesn't.
  return (
    <HistoryRow
      isMobile={isMobile}
      time={time}
      title={<SizableText size="$bodyMdMedium">{formatMessage({ id: titleId })}</SizableText>}
      result={
        <>
          <Amount size="$bodyMdMedium" color={colors[sign]}>
            {`${sign}${writeAmount(calculateAmount(delta, displayType), delta)}`}
          </Amount>
          {/* The account loses it beside what arrives. */}
          {delta.type === 'withdraw' && (
            <SizableText size="$bodySm" color="$textSubdued">
              {`${formatMessage({ id: ETranslations.perp_order_fee })} ${writeAmount(delta.fee, delta)}`}
            </SizableText>
          )}
        </>
      }
    />
  )
}
