/*
 * Renders the amount field of the send form, with the token, its balance and the counterpart of
 * the amount in the other unit. The form's state comes in through send, and changes go out through
 * the actions and callbacks, so the field keeps no state of its own. The amount can be typed in
 * fiat, in the token or, over Lightning, in one of two units; terms says which, and decimals,
 * symbols and validation all follow it.
 */
import { useIntl } from 'react-intl'
import { Form } from '@components/index'
import { AmountInput } from '@kit/components/AmountInput/AmountInput'
import { findAmountProblem } from '@kit/components/AmountInput/findAmountProblem'
import { LightningUnitSwitch } from '@kit/components/UnitSwitch/LightningUnitSwitch'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { findNetworkPicture } from '@kit/pictures/findPicture'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ELightningUnit } from '@shared/enums/lightningUnit'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SendDataInputParams } from '@shared/routes'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { fiatDecimals } from '../amounts/AmountTerms'
import { getLinkedAmount } from '../amounts/getLinkedAmount'
import { decimalsOf, fromSats } from '@kit/components/SatsForm/lightningUnits'
import { showBalanceDetailsDialog } from '../balance/showBalanceDetailsDialog'
import { SenderTypeSelector } from './SenderTypeSelector'
import type { AmountActions } from './useAmountActions'
import { useAmountRule } from './useAmountRule'
import type { SendForm } from './useSendForm'
import { WaitingNotice } from './WaitingNotice'

type SendAmountFieldProps = {
  send: SendForm
  params: SendDataInputParams
  actions: AmountActions
  onSelectToken: () => void
  /**
   * Called with true on focus and false on blur, which reach the input by different props.
   */
  onFocusChange: (isFocused: boolean) => void
}

/** How much of which token is sent. */
export function SendAmountField({
  send,
  params,
  actions,
  onSelectToken,
  onFocusChange,
}: SendAmountFieldProps) {
  const { values, token, details, hasFailed, vaultSettings, account, network, terms, hasPrice } = send
  const { isFiat, lightningUnit, tokenDetails } = terms
  const { accountId, networkId, amount, to } = values
  const { formatMessage } = useIntl()
  const currency = useCurrencySymbol()
  // Gets the same terms as the display, so an amount is judged in the unit in which it was typed.
  // The resolved recipient is used, not the typed text.
  const validate = useAmountRule({ ...terms, accountId, networkId, vaultSettings, recipient: to.resolved })
  // The loaded details come first; the token from the form fills in until they are there. With
  // neither, both texts are empty.
  const { symbol: givenSymbol = '', address = '' } = tokenDetails?.info ?? token ?? {}
  // Cleaning can leave nothing of a symbol. The shortened address then names the token.
  const symbol = cleanTokenSymbol(givenSymbol) || accountHelpers.shortenAddress({ address })
  // An empty logo address also falls back to the bundled picture. If there is none either, the
  // network is marked as custom below.
  const networkImage = network?.logoURI || findNetworkPicture(networkId)
  // The counterpart of the typed amount: coins while fiat is typed, fiat while coins are.
  const linked = getLinkedAmount({ ...terms, amount, currency })
  // Over Lightning, the token is called "sats" also while Bitcoin are typed.
  const unit = lightningUnit === ELightningUnit.BTC ? 'BTC' : symbol
  // What a press on the counterpart switches to. While fiat is typed this is the token's unit,
  // otherwise the currency; it completes the label for screen readers.
  const other = isFiat ? unit : currency
  // An empty field counts as readable, so the switch between fiat and token is there before
  // anything is typed. With a malformed amount the counterpart is hidden, as there is nothing to
  // convert.
  const isReadable = amount === '' || !findAmountProblem(amount)
  // This and the indexed account are passed on to the dialog with the balance details, nothing
  // else here uses them.
  const { mergeDeriveAssetsEnabled } = vaultSettings ?? {}
  const { indexedAccountId } = account ?? {}

  return (
    <Form.Field
      name="amount"
      label={formatMessage({ id: ETranslations.send_amount })}
      labelAddon={
        lightningUnit && !isFiat ? (
          <LightningUnitSwitch value={lightningUnit} onChange={actions.changeUnit} />
        ) : (
          <SenderTypeSelector send={send} params={params} />
        )
      }
      rules={{ validate }}
      description={details?.waiting && <WaitingNotice amount={details.waiting} symbol={symbol} />}
    >
      <AmountInput
        onChange={send.forgetFilledIn}
        onBlur={() => onFocusChange(false)}
        decimals={isFiat ? fiatDecimals : decimalsOf({ decimals: token?.decimals, unit: lightningUnit })}
        inputProps={{ currency: isFiat ? currency : undefined, onFocus: () => onFocusChange(true) }}
        reversible
        valueProps={
          hasPrice && isReadable
            ? {
                value: isFiat ? `${linked.amount} ${unit}` : linked.amount,
                onPress: actions.toggleFiat,
                'aria-label': formatMessage({ id: ETranslations.send_enter_amount_in }, { currency: other }),
              }
            : undefined
        }
        tokenSelectorTriggerProps={{
          selectedTokenImageUri: tokenDetails?.info.logoURI || token?.logoURI,
          selectedTokenSymbol: unit,
          selectedToken: token,
          selectedNetworkImageUri: networkImage,
          selectedNetworkName: network?.name,
          isCustomNetwork: !networkImage,
          onPress: onSelectToken,
        }}
        balanceProps={{
          value: fromSats(tokenDetails?.balanceParsed ?? '', lightningUnit),
          loading: !details && !hasFailed,
          // Pressing the balance selects all of it, as a share of 100 percent.
          onPress: () => actions.selectShare(100),
        }}
        enableMaxAmount
        balanceHelperProps={
          details?.hasFrozenBalance
            ? {
                title: formatMessage({ id: ETranslations.send_balance_details }),
                // Offered only when part of the balance is frozen, to explain why less can be sent
                // than the account holds.
                onPress: () =>
                  showBalanceDetailsDialog({
                    accountId,
                    networkId,
                    indexedAccountId,
                    mergeDeriveAssetsEnabled,
                  }),
              }
            : undefined
        }
      />
    </Form.Field>
  )
}
