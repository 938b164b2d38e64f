import { useState } from 'react'
import { IconButton, SizableText, Theme, XStack, YStack } from '@components/index'
import type { Prompt } from '../firmware/DeviceOwner'
import { models } from '../firmware/models'
import type { DeviceView } from './createDeviceHolder'
import { HomeScreen } from './HomeScreen'
import { PromptScreen } from './PromptScreen'

/** Whether there is something to confirm. */
const isReady = (prompt: Prompt, draft: string): boolean => {
  if (prompt.kind === 'pin') return !prompt.isTypedInApp && draft !== ''
  return prompt.kind !== 'phrase' || draft !== ''
}

/** A small device: a screen, and below it a button for No and one for Yes. */
export function DeviceBody({ view }: { view: DeviceView }) {
  const [draft, setDraft] = useState('')
  const { state, shown } = view
  const prompt = shown?.prompt
  const isAnswered = !prompt || (prompt.kind === 'pin' && prompt.isTypedInApp)
  return (
    <YStack
      role="region"
      aria-label={`${models[state.model].name} (simulated)`}
      alignSelf="center"
      width="100%"
      maxWidth={320}
      flexShrink={0}
      gap="$4"
      p="$4"
      pb="$5"
      borderRadius="$9"
      borderWidth={1}
      borderColor="$border"
      bg="$bgStrong"
      boxShadow="$floating"
    >
      {/* Its screen is dark, whatever the window's theme. */}
      <Theme name="dark">
        <YStack
          aria-live="polite"
          height={344}
          borderRadius="$6"
          bg="$bgApp"
          borderWidth={1}
          borderColor="$border"
          overflow="hidden"
        >
          {prompt ? (
            <PromptScreen prompt={prompt} state={state} draft={draft} onDraftChange={setDraft} />
          ) : (
            <HomeScreen view={view} />
          )}
        </YStack>
      </Theme>
      <XStack justifyContent="space-between" alignItems="center" px="$4">
        <IconButton
          icon="CrossedLargeOutline"
          title="Reject"
          size="large"
          borderRadius="$full"
          bg="$bgApp"
          disabled={isAnswered}
          onPress={() => shown?.answer(undefined)}
        />
        <SizableText size="$headingXs" color="$textSubdued">
          Simulated
        </SizableText>
        <IconButton
          icon="CheckLargeOutline"
          title="Confirm"
          variant="primary"
          size="large"
          borderRadius="$full"
          disabled={!prompt || !isReady(prompt, draft)}
          onPress={() => shown?.answer(draft)}
        />
      </XStack>
    </YStack>
  )
}
