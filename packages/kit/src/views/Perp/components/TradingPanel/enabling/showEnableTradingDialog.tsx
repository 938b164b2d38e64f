/*
 * Leads the account through enabling: first the exchange's terms, then the trading terms from the
 * background, then a dialog that lists them. The same `terms` object that fills the rows goes to
 * `enableTrading`, so what is shown and what is asked for can't differ. The promise resolves once
 * the dialog is shown, and its callbacks carry on from there, sharing `isEnabling`.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { perpsActiveAccountAtom } from '@background/states/atoms'
import { DescriptionList, SizableText, YStack, type useInPageDialog } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { tellIfGoesOn } from '@kit/utils/tellIfGoesOn'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { showHyperliquidTermsDialog } from '@kit/views/Perp/components/HyperliquidTerms/showHyperliquidTermsDialog'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { PERPS_NETWORK_ID } from '@shared/constants/perps'
import { formatDate } from '@shared/helpers/formatDate'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writePercent } from '@shared/numbers/writePercent'

const { serviceHyperliquid } = backgroundApiProxy

/** Names what the account is about to sign, and has it signed with one press. */
export async function showEnableTradingDialog(dialog: ReturnType<typeof useInPageDialog>): Promise<void> {
  // A truthy answer ends it here, before any trading terms are fetched.
  if (await showHyperliquidTermsDialog()) return
  const terms = await serviceHyperliquid.getTradingTerms()
  if (!terms) return
  const { formatMessage } = appLocale.intl
  const { accountAddress, validUntil, maxBuilderFee, referralCode } = terms
  // The id may be null; the account then counts as one that doesn't sign on a separate device.
  const { accountId } = await perpsActiveAccountAtom.get()
  const signsElsewhere = accountId !== null && accountHelpers.isHwOrQrAccount({ accountId })
  // The fee counts in thousandths of a percent: 100 / 1000 is written as 0.1 percent.
  const percent = writePercent(toDecimal(maxBuilderFee).div(1000).toFixed())
  // The invite code gets a row only if there is one. Names serve as React's keys, so none may
  // repeat.
  const rows = [
    {
      name: ETranslations.global_account,
      value: <Address isShort address={accountAddress} networkId={PERPS_NETWORK_ID} color="$text" />,
    },
    {
      name: ETranslations.perp_enable_key_until,
      value: formatDate(validUntil, { hideTimeForever: true }),
    },
    {
      name: ETranslations.perp_enable_highest_fee,
      value: formatMessage({ id: ETranslations.perp_share_of_order }, { percent }),
    },
    ...(referralCode ? [{ name: ETranslations.perp_enable_invite_code, value: referralCode }] : []),
  ]
  // A plain variable is enough: both callbacks close over it and nothing drawn depends on it.
  let isEnabling = false
  dialog.show({
    title: formatMessage({ id: ETranslations.perp_enable_trading }),
    renderContent: (
      <YStack gap="$5">
        <SizableText size="$bodyLg" color="$textSubdued">
          {formatMessage({ id: ETranslations.perp_enable_trading_desc })}
        </SizableText>
        <DescriptionList>
          {rows.map(({ name, value }) => (
            <DescriptionList.Item key={name}>
              <DescriptionList.Item.Key>{formatMessage({ id: name })}</DescriptionList.Item.Key>
              <DescriptionList.Item.Value>{value}</DescriptionList.Item.Value>
            </DescriptionList.Item>
          ))}
        </DescriptionList>
        {referralCode && signsElsewhere && (
          <SizableText size="$bodyMd" color="$textSubdued">
            {formatMessage({ id: ETranslations.perp_enable_hash_msg })}
          </SizableText>
        )}
      </YStack>
    ),
    onConfirmText: formatMessage({ id: ETranslations.perp_enable_trading }),
    // The flag goes up before the wait, so that a close in the meantime is noticed, and down
    // before the handler returns, so that a close after success finds nothing running. When
    // enabling fails, the dialog stays open for another press.
    onConfirm: async ({ preventClose }) => {
      isEnabling = true
      if (!(await tryWithToast(() => serviceHyperliquid.enableTrading(terms)))) preventClose()
      isEnabling = false
    },
    // Closing while the request runs asks the background to stop, without waiting for the answer.
    // The function given to `tellIfGoesOn` reads the flag anew at each call, so it sees when
    // enabling has ended.
    onClose: () => {
      if (!isEnabling) return
      void serviceHyperliquid.stopEnabling()
      void tellIfGoesOn(() => !isEnabling)
    },
  })
}
