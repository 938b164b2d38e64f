import { useState } from 'react'
import { Button, IconButton, SizableText, useClipboard, XStack, YStack } from '@components/index'
import { getErrorText } from '@shared/errors/getErrorText'
import { stableStringify } from '@shared/helpers/stableStringify'

/** What came of something that a developer has run. */
export function DemoResult({ text }: { text: string }) {
  const { copyText } = useClipboard()
  return (
    <XStack gap="$2" alignItems="flex-start">
      <SizableText flex={1} size="$bodySm" whiteSpace="pre-wrap" overflowWrap="anywhere" selectable>
        {text}
      </SizableText>
      <IconButton
        icon="Copy3Outline"
        title="Copy"
        size="small"
        variant="tertiary"
        onPress={() => copyText(text)}
      />
    </XStack>
  )
}

const describe = (result: unknown): string => {
  if (result === undefined) return 'Done'
  return typeof result === 'string' ? result : stableStringify(result, undefined, 2)
}

/** Runs something, and says how it ended. What `run` gives is shown: nothing for secrets. */
export function DemoButton({ title, run }: { title: string; run: () => unknown }) {
  const [isRunning, setIsRunning] = useState(false)
  const [end, setEnd] = useState('')
  const press = async () => {
    setIsRunning(true)
    setEnd('')
    try {
      setEnd(describe(await run()))
    } catch (error) {
      setEnd(`Failed: ${getErrorText(error)}`)
    } finally {
      setIsRunning(false)
    }
  }
  return (
    <YStack gap="$2">
      <Button loading={isRunning} onPress={press}>
        {title}
      </Button>
      {end !== '' && <DemoResult text={end} />}
    </YStack>
  )
}
