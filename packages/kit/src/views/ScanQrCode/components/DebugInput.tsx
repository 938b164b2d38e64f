/*
 * Renders nothing unless the developer setting is on. Then a press area in the bottom left corner
 * opens a text field, and its confirm button hands the text to `onText`, just as a read code would
 * be. While the setting is on, the page's navigation is also shared through `appSingletons`, for
 * use outside of React.
 */
import { useEffect, useState } from 'react'
import { IconButton, Stack, TextAreaInput, XStack, YStack } from '@components/index'
import { useDevSettingsPersistAtom } from '@background/states/atoms'
import { MultipleClickStack } from '@kit/components/MultipleClickStack/MultipleClickStack'
import { useAppNavigation, type AppNavigation } from '@kit/hooks/useAppNavigation'
import { appSingletons } from '@shared/singletons/appSingletons'

declare module '@shared/singletons/appSingletons' {
  interface AppSingletons {
    /** Of the scan page, while it is open in developer mode. */
    $$scanNavigation?: AppNavigation
  }
}

/** Takes a text in place of a code. For developers, behind twelve presses; what is typed is kept nowhere. */
export function DebugInput({ onText }: { onText: (text: string) => void }) {
  const [{ enabled }] = useDevSettingsPersistAtom()
  const navigation = useAppNavigation()
  const [text, setText] = useState('')
  const [isExpanded, setIsExpanded] = useState(false)

  // The cleanup runs on unmount, when the setting is turned off and when `navigation` changes, so
  // that the shared field doesn't outlive the page it belongs to.
  useEffect(() => {
    if (!enabled) return undefined
    appSingletons.$$scanNavigation = navigation
    return () => {
      delete appSingletons.$$scanNavigation
    }
  }, [enabled, navigation])

  if (!enabled) return null
  if (!isExpanded) {
    return (
      <Stack position="absolute" bottom="env(safe-area-inset-bottom)" left={0}>
        <MultipleClickStack
          width="$10"
          height="$10"
          aria-hidden
          testID="scan-debug"
          onPress={() => setIsExpanded(true)}
        />
      </Stack>
    )
  }
  // Closing leaves the scan page as a whole. It doesn't fold the field up again: nothing sets
  // `isExpanded` back to false.
  return (
    <YStack gap="$2" px="$5" pb="$5">
      <XStack gap="$2">
        <IconButton
          icon="CrossedSmallOutline"
          title="Close"
          variant="destructive"
          onPress={navigation.popStack}
        />
        <IconButton icon="CheckLargeOutline" title="Confirm" variant="primary" onPress={() => onText(text)} />
      </XStack>
      <TextAreaInput
        placeholder="demo qrcode scan text"
        value={text}
        onChangeText={setText}
        allowClear
        allowPaste
      />
    </YStack>
  )
}
