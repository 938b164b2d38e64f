/*
 * Lists the settings that apply to swaps in general: slippage, approving and swapping in one go,
 * the field for a recipient, and the two provider lists. The switches write to the settings
 * themselves, while slippage and providers are left to the callbacks of whoever shows the list.
 * Values are read from the atoms on each render, so a slippage saved in another dialog appears
 * here without being passed back.
 */
import { useIntl } from 'react-intl'
import { useSettingsAtom, useSettingsPersistAtom } from '@background/states/atoms'
import { SizableText, Switch, YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import type { Slippage } from '@kit/components/SlippageSettingDialog'
import { ESwapSlippageSegmentKey } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { writePercent } from '@shared/numbers/writePercent'
import { useSwapSlippagePercentageModeInfo } from '../hooks/quoteStates'
import { useChooseRecipient } from '../recipient/useChooseRecipient'
import { SwapProviderSettingItem } from './SwapProviderSettingItem'

/** How swaps are made, whatever is swapped. */
export function SwapSettings({
  onSlippage,
  onProviders,
}: {
  /**
   * Gets the slippage in use as well as the automatic value, so that the dialog can start from the
   * one and offer the other.
   */
  onSlippage: (current: { swapSlippage: Slippage; autoValue: number }) => void
  /**
   * True asks for the bridge providers, false for those of swaps.
   */
  onProviders: (isBridge: boolean) => void
}) {
  const { formatMessage } = useIntl()
  const [{ swapEnableRecipientAddress }, setSettings] = useSettingsAtom()
  // A separate atom from the one above: the switch for one go is kept here, the one for the
  // recipient there. A setter of the wrong atom would leave its switch unchanged.
  const [{ swapBatchApproveAndSwap }, setPersistSettings] = useSettingsPersistAtom()
  const chooseRecipient = useChooseRecipient()
  const { slippageItem, autoValue } = useSwapSlippagePercentageModeInfo()
  const inOneGo = formatMessage({ id: ETranslations.swap_page_in_one_go })
  const recipient = formatMessage({ id: ETranslations.swap_page_recipient_switch })

  // Turning the field off also calls chooseRecipient without a recipient and drops the switch for
  // another account. Turning it on keeps that switch as it was: false stays false, so showing the
  // field doesn't by itself choose another receiver.
  const offerRecipient = (isOn: boolean) => {
    if (!isOn) chooseRecipient()
    return setSettings((settings) => ({
      ...settings,
      swapEnableRecipientAddress: isOn,
      // Without its field, nobody would see that somebody else receives.
      swapToAnotherAccountSwitchOn: isOn && settings.swapToAnotherAccountSwitchOn,
    }))
  }
  // Any key other than AUTO is labelled as custom; the percentage beside it is the one in force
  // either way.
  const isAuto = slippageItem.key === ESwapSlippageSegmentKey.AUTO
  return (
    <YStack>
      <ListItem
        role="button"
        mx={-12}
        title={formatMessage({ id: ETranslations.swap_page_slippage })}
        subtitle={formatMessage({
          id: isAuto ? ETranslations.global_auto : ETranslations.swap_slippage_custom,
        })}
        drillIn
        onPress={() => onSlippage({ swapSlippage: slippageItem, autoValue })}
      >
        <SizableText color="$textSubdued" fontVariant="tabular-nums">
          {writePercent(slippageItem.value)}
        </SizableText>
      </ListItem>
      <ListItem
        mx={-12}
        title={inOneGo}
        subtitle={formatMessage({ id: ETranslations.swap_page_in_one_go_desc })}
      >
        <Switch
          size="small"
          aria-label={inOneGo}
          value={swapBatchApproveAndSwap}
          onChange={(isOn) =>
            setPersistSettings((settings) => ({ ...settings, swapBatchApproveAndSwap: isOn }))
          }
        />
      </ListItem>
      <ListItem
        mx={-12}
        title={recipient}
        subtitle={formatMessage({ id: ETranslations.swap_page_recipient_switch_desc })}
      >
        <Switch
          size="small"
          aria-label={recipient}
          value={swapEnableRecipientAddress}
          onChange={offerRecipient}
        />
      </ListItem>
      <SwapProviderSettingItem
        title={formatMessage({ id: ETranslations.swap_provider_manage_swap })}
        onPress={() => onProviders(false)}
      />
      <SwapProviderSettingItem
        title={formatMessage({ id: ETranslations.swap_provider_manage_bridge })}
        onPress={() => onProviders(true)}
      />
    </YStack>
  )
}
