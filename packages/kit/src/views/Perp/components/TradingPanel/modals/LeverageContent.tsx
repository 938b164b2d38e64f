/*
 * Lets somebody pick a leverage with two buttons or a slider and sends it on confirmation. Buttons
 * and slider meet in `choose`, which sets the one value that all of them show. Nothing leaves the
 * dialog before `confirm`, which passes the value to `changeLeverage` and closes the dialog only
 * if that reports a change. The market and the account's data come in as props and aren't read
 * anew here.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import type { usePerpsActiveAssetAtom, usePerpsActiveAssetDataAtom } from '@background/states/atoms'
import { Button, IconButton, SizableText, useDialogInstance, XStack, YStack } from '@components/index'
import { useDelayedState } from '@kit/views/Perp/hooks/useDelayedState'
import { EActionType } from '@kit/views/Perp/withToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { PerpsSlider } from '../inputs/PerpsSlider'
import { TradingGuardWrapper } from '../TradingGuardWrapper'
import { changeLeverage } from './changeLeverage'

/**
 * Both data types are taken from the atoms' values, so they follow them when those change. The
 * account's data can't be missing here: `confirm` takes the address and the margin mode from it,
 * so the caller has to check first.
 */
type LeverageContentProps = {
  initialValue: number
  /**
   * The upper end of the slider and the point from which the plus button is disabled.
   */
  maxLeverage: number
  tokenInfo: ReturnType<typeof usePerpsActiveAssetAtom>[0]
  activeAssetData: NonNullable<ReturnType<typeof usePerpsActiveAssetDataAtom>[0]>
}

/** The content of the dialog in which the leverage is chosen. */
export function LeverageContent({
  initialValue,
  maxLeverage,
  tokenInfo,
  activeAssetData,
}: LeverageContentProps) {
  const { formatMessage } = useIntl()
  const dialog = useDialogInstance()
  // The state may be undefined, and then the initial value counts, so the arithmetic of the
  // buttons has a number to work with.
  const [leverage = initialValue, setLeverage] = useDelayedState(initialValue, 1)
  /** The slider says its value by itself. */
  const [isSlid, setIsSlid] = useState(false)
  const [isLoading, setIsLoading] = useState(false)

  // The value isn't limited here. The buttons are disabled at 1 and at the maximum, and the slider
  // has the same two ends, so any new caller must keep to that range too. The buttons leave
  // `bySlider` out, which makes the large number announce itself again after a slide.
  const choose = (next: number, bySlider = false) => {
    setIsSlid(bySlider)
    setLeverage(next)
  }

  const confirm = async () => {
    setIsLoading(true)
    // Leverage and margin mode go out together, so the present mode is sent along. Without it, a
    // new leverage could not be set and leave the mode as it is.
    const isChanged = await changeLeverage({
      actionType: EActionType.UPDATE_LEVERAGE,
      accountAddress: activeAssetData.accountAddress,
      assetId: tokenInfo.assetId,
      isCross: activeAssetData.leverage.type === 'cross',
      leverage,
    })
    setIsLoading(false)
    // After a failure the dialog stays open with the chosen value, ready for another try.
    if (isChanged) void dialog.close()
  }
  return (
    <YStack gap="$5">
      <XStack alignItems="center" justifyContent="center" gap="$4">
        <IconButton
          icon="MinusLargeOutline"
          title={formatMessage({ id: ETranslations.perp_leverage_lower })}
          disabled={leverage <= 1}
          onPress={() => choose(leverage - 1)}
        />
        <SizableText
          aria-live={isSlid ? 'off' : 'polite'}
          size="$heading4xl"
          minWidth="$24"
          textAlign="center"
          fontVariant="tabular-nums"
        >
          {leverage}x
        </SizableText>
        <IconButton
          icon="PlusLargeOutline"
          title={formatMessage({ id: ETranslations.perp_leverage_raise })}
          disabled={leverage >= maxLeverage}
          onPress={() => choose(leverage + 1)}
        />
      </XStack>
      <YStack>
        <PerpsSlider
          aria-label={formatMessage({ id: ETranslations.perp_leverage })}
          min={1}
          max={maxLeverage}
          unit="x"
          value={leverage}
          onChange={(next) => choose(next, true)}
        />
        <XStack justifyContent="space-between">
          {[1, maxLeverage].map((end) => (
            <SizableText key={end} size="$bodySm" color="$textSubdued">
              {end}x
            </SizableText>
          ))}
        </XStack>
      </YStack>
      <SizableText size="$bodyMd" color="$textSubdued">
        {formatMessage({ id: ETranslations.perp_leverage_desc }, { coin: tokenInfo.coin })}
      </SizableText>
      <TradingGuardWrapper>
        <Button
          variant="primary"
          size="large"
          loading={isLoading}
          disabled={leverage === activeAssetData.leverage.value}
          onPress={confirm}
        >
          {formatMessage({ id: ETranslations.global_confirm })}
        </Button>
      </TradingGuardWrapper>
    </YStack>
  )
}
