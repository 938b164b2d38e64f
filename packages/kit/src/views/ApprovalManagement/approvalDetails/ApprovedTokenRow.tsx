/*
 * Draws one approved token with its icon, name and allowance, and at the end either a revoke
 * button or a checkbox. The raw allowance is scaled by the token's decimals before it is
 * formatted, while an unlimited one is replaced by a word. The row keeps no state: both actions go
 * to the parent, which also decides when the row is locked.
 */
import { useIntl } from 'react-intl'
import { Button, Checkbox, SizableText } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Token } from '@kit/components/Token/Token'
import { TokenNameView } from '@kit/components/TokenListView/TokenNameView'
import { ETranslations } from '@shared/locale/ETranslations'
import { numberFormat } from '@shared/numbers/numberFormat'
import { toDecimal } from '@shared/numbers/toDecimal'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { TokenApproval } from '@shared/types/contractApproval'
import type { TokenRecord } from '@shared/types/serverToken'

type ApprovedTokenRowProps = {
  token: TokenRecord
  approval: TokenApproval
  /** Missing where tokens aren't selected here. */
  isSelected?: boolean
  onSelect: (isSelected: boolean) => unknown
  onRevoke: () => unknown
  /**
   * Puts the spinner on this row's button, whereas `disabled` also holds while another row is
   * being revoked.
   */
  isRevoking: boolean
  disabled: boolean
}

/** A token, how much of it may be moved, and the way to end that. */
export function ApprovedTokenRow(props: ApprovedTokenRowProps) {
  const { token, approval, isSelected, onSelect, onRevoke, isRevoking, disabled } = props
  const { address, decimals, logoURI, networkId } = token
  const { formatMessage } = useIntl()
  const symbol = cleanTokenSymbol(token.symbol)
  // Uses `||`, so an empty symbol falls through to the name, and an empty name to the address. The
  // result also labels the button and the checkbox for screen readers, which thus have something
  // to tell the rows apart by.
  const name = symbol || token.name || address
  // The allowance is a string in the token's smallest unit. With 2 decimals "250" becomes "2.5";
  // `toFixed()` without an argument writes large values out in full instead of with an exponent.
  // Text such as "all" isn't finite and is passed on unchanged.
  const units = toDecimal(approval.allowance)
  // One that can't be read can still be taken back.
  const amount = units.isFinite() ? units.shiftedBy(-decimals).toFixed() : approval.allowance
  return (
    <ListItem
      $xs={{ flexWrap: 'wrap' }}
      renderAvatar={
        <Token tokenImageUri={logoURI} symbol={symbol} tokenAddress={address} networkId={networkId} />
      }
      title={
        <TokenNameView
          name={name}
          networkId={networkId}
          address={address}
          textProps={{ size: '$bodyLgMedium' }}
        />
      }
      subtitle={
        <SizableText size="$bodyMd" color="$textSubdued" numberOfLines={1} fontVariant="tabular-nums">
          {approval.isInfiniteAmount
            ? formatMessage({ id: ETranslations.swap_page_provider_approve_amount_un_limit })
            : numberFormat(amount, { formatter: 'balance', formatterOptions: { tokenSymbol: symbol } })}
        </SizableText>
      }
    >
      {isSelected === undefined ? (
        <Button
          size="small"
          flexShrink={0}
          aria-label={formatMessage({ id: ETranslations.global_revoke_approve }, { symbol: name })}
          loading={isRevoking}
          disabled={disabled}
          onPress={onRevoke}
        >
          {formatMessage({ id: ETranslations.global_revoke })}
        </Button>
      ) : (
        <Checkbox aria-label={name} value={isSelected} onChange={onSelect} />
      )}
    </ListItem>
  )
}
