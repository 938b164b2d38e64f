/*
 * Shows the title of the current step above a bar that fills from left to right. The bar is a
 * full-width strip that slides into a clipped track, driven by the `progress` value that
 * `useShownStep` animates.
 */
import { useIntl } from 'react-intl'
import { Animated } from 'react-native'
import { SizableText, Stack, YStack } from '@components/index'
import { EFinalizeWalletSetupSteps } from '@shared/eventBus/EFinalizeWalletSetupSteps'
import { ETranslations } from '@shared/locale/ETranslations'

const titles = {
  [EFinalizeWalletSetupSteps.CreatingWallet]: ETranslations.onboarding_finalize_creating_wallet,
  [EFinalizeWalletSetupSteps.GeneratingAccounts]: ETranslations.onboarding_finalize_generating_accounts,
  [EFinalizeWalletSetupSteps.EncryptingData]: ETranslations.onboarding_finalize_encrypting_data,
  [EFinalizeWalletSetupSteps.Ready]: ETranslations.onboarding_finalize_ready,
}

/**
 * Made once, outside the component: a new component type in each render would mount the bar anew.
 */
const AnimatedStack = Animated.createAnimatedComponent(Stack)

/**
 * `progress` runs from 0 to 1 and moves the strip by the track's width of 160: at 0.25 it sits at
 * -120, so a quarter shows. Before the first event `step` is undefined and the title of
 * `CreatingWallet` stands in.
 */
type SetupProgressProps = { step?: EFinalizeWalletSetupSteps; progress: Animated.Value }

export function SetupProgress({
  step = EFinalizeWalletSetupSteps.CreatingWallet,
  progress,
}: SetupProgressProps) {
  const intl = useIntl()
  return (
    <YStack flexGrow={1} alignItems="center" justifyContent="center" gap="$6">
      <SizableText role="status" size="$headingXl" textAlign="center">
        {intl.formatMessage({ id: titles[step] })}
      </SizableText>
      <Stack width={160} height="$1" borderRadius="$full" bg="$neutral4" overflow="hidden">
        <AnimatedStack
          flex={1}
          borderRadius="$full"
          bg="$bgPrimary"
          style={{
            transform: [{ translateX: progress.interpolate({ inputRange: [0, 1], outputRange: [-160, 0] }) }],
          }}
        />
      </Stack>
    </YStack>
  )
}
