import type { ReactNode } from 'react'
import { Alert, Input, Radio, ScrollView, SizableText, YStack } from '@components/index'
import type { PinReason, Prompt } from '../firmware/DeviceOwner'
import type { DeviceState } from '../firmware/DeviceState'
import { Keypad } from './Keypad'

type PromptProps = {
  prompt: Prompt
  state: DeviceState
  draft: string
  onDraftChange: (draft: string) => void
}

const pinTitles: Record<PinReason, string> = {
  unlock: 'Enter the PIN',
  new: 'Choose a new PIN',
  repeat: 'Enter it once more',
  attached: 'Enter the hidden wallet’s PIN',
}

function describePin({ reason, isTypedInApp }: Extract<Prompt, { kind: 'pin' }>, state: DeviceState): string {
  const pin = reason === 'attached' ? state.attachedPin?.pin : state.pin
  const isKnown = reason === 'unlock' || reason === 'attached'
  if (isTypedInApp) return `In the app, press the places where ${isKnown ? pin : 'your digits'} stand here`
  return isKnown ? `It is ${pin}` : 'Four digits or more'
}

const Title = ({ children }: { children: ReactNode }) => (
  <SizableText role="heading" aria-level={2} size="$headingMd">
    {children}
  </SizableText>
)

function PromptContent({ prompt, state, draft, onDraftChange }: PromptProps) {
  switch (prompt.kind) {
    case 'question': {
      const { title, rows, warning } = prompt.question
      return (
        <>
          <Title>{title}</Title>
          {warning && <Alert type="warning" title={warning} />}
          {rows.map(({ label, value }, index) => (
            <YStack key={index} gap="$0.5">
              <SizableText size="$bodySm" color="$textSubdued">
                {label}
              </SizableText>
              <SizableText fontFamily="$monoMedium" wordBreak="break-word" whiteSpace="pre-wrap">
                {value}
              </SizableText>
            </YStack>
          ))}
        </>
      )
    }
    case 'pin':
      return (
        <>
          <Title>{pinTitles[prompt.reason]}</Title>
          <Keypad
            digits={prompt.digits}
            isTypedInApp={prompt.isTypedInApp}
            hint={describePin(prompt, state)}
            pin={draft}
            onPinChange={onDraftChange}
          />
        </>
      )
    case 'passphrase':
      return (
        <>
          <Title>Enter the passphrase</Title>
          <SizableText color="$textSubdued">
            Each opens another hidden wallet. None opens the usual one.
          </SizableText>
          <Input aria-label="Passphrase" autoFocus value={draft} onChangeText={onDraftChange} />
        </>
      )
    case 'phrase':
      return (
        <>
          <Title>{prompt.title}</Title>
          <SizableText color="$textSubdued">This device takes published test phrases only.</SizableText>
          <Radio
            value={draft}
            onChange={onDraftChange}
            options={prompt.choices.map((name) => ({ label: name, value: name }))}
          />
        </>
      )
  }
}

/** What the device asks its owner. Long ones scroll. */
export const PromptScreen = (props: PromptProps) => (
  <ScrollView flex={1} tabIndex={0} contentContainerStyle={{ gap: '$3', p: '$4' }}>
    <PromptContent {...props} />
  </ScrollView>
)
