/*
 * Lays out the screen that covers the app while it is locked. The password mode picks the heading,
 * and the caller passes in the element that checks the password, so nothing here verifies or
 * unlocks. The keyboard style and the caller's own props both land on the scrolling column that
 * holds everything.
 */
import { memo, type ReactNode, type Ref } from 'react'
import { useIntl } from 'react-intl'
import type { View } from 'react-native'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import {
  CoveringScreen,
  SizableText,
  Stack,
  useSafeKeyboardAnimationStyle,
  YStack,
  type StackProps,
} from '@components/index'
import { EPasswordMode } from '@shared/enums/password'
import { ETranslations } from '@shared/locale/ETranslations'
import { usePasswordModeAtom } from '@background/states/atoms'
import { LanguageButton } from '@kit/components/TabPageHeader/LanguageButton'
import { AppStateContainer } from '@kit/provider/lock/AppStateContainer'
import { ForgottenPassword } from './ForgottenPassword'
import { LockLogo } from './LockLogo'

/**
 * `children` is left out because the content is fixed, and `ref` because the column's ref arrives
 * as `lockContainerRef`.
 */
type AppStateLockProps = Omit<StackProps, 'ref' | 'children'> & {
  passwordVerifyContainer: ReactNode
  lockContainerRef?: Ref<View>
}

/** The page of the locked app. */
export const AppStateLock = memo(function AppStateLock({
  passwordVerifyContainer,
  lockContainerRef,
  ...props
}: AppStateLockProps) {
  const intl = useIntl()
  const [passwordMode] = usePasswordModeAtom()
  const keyboardSafe = useSafeKeyboardAnimationStyle()
  // Only the passcode mode asks for a passcode; any other mode falls back to the password text.
  const question =
    passwordMode === EPasswordMode.PASSCODE
      ? ETranslations.auth_enter_passcode
      : ETranslations.auth_enter_password

  // The caller's props are spread last, so they win over the keyboard style and the defaults. The
  // two empty stacks share the spare height 1 to 2: with 300 left over, 100 goes above the logo
  // and 200 below, which keeps the form over the middle.
  return (
    <AppStateContainer>
      <CoveringScreen>
        <YStack
          ref={lockContainerRef}
          flex={1}
          overflow="auto"
          pt="env(safe-area-inset-top)"
          {...keyboardSafe}
          {...props}
        >
          <Stack position="absolute" top="env(safe-area-inset-top)" right={0} zIndex={1} p="$4">
            {/* For those who can't read the question. Dialogs beneath keep their texts, so the app begins anew. */}
            <LanguageButton onChanged={() => backgroundApiProxy.serviceApp.restartApp()} />
          </Stack>
          <Stack flexGrow={1} />
          <YStack alignItems="center" gap="$5" p="$5">
            <LockLogo />
            <SizableText role="heading" aria-level={1} size="$headingXl" textAlign="center">
              {intl.formatMessage({ id: question })}
            </SizableText>
            <Stack width="100%" maxWidth={360}>
              {passwordVerifyContainer}
            </Stack>
            <ForgottenPassword />
          </YStack>
          <Stack flexGrow={2} />
        </YStack>
      </CoveringScreen>
    </AppStateContainer>
  )
})
