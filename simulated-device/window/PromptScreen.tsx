/*
 * Picks the screen for what the device asks just now, by the prompt's kind. What has been typed or
 * chosen so far isn't kept here: it comes in as `draft`, and each change goes out through
 * `onDraftChange`, whether from the keypad, the passphrase field or the list of phrases. A
 * question has no draft and only shows its rows. Nothing here sends the answer off.
 */
import { Input, Radio, SizableText } from '@components/index'
import type { PinReason, Prompt } from '../firmware/DeviceOwner'
import type { DeviceState } from '../firmware/DeviceState'
import { Keypad } from './Keypad'
import { LongScreen } from './LongScreen'
import { QuestionScreen } from './QuestionScreen'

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
  // The PIN is looked up for 'new' and 'repeat' too, but `isKnown` is false for these, so neither
  // sentence below shows it.
  const pin = reason === 'attached' ? state.attachedPin?.pin : state.pin
  const isKnown = reason === 'unlock' || reason === 'attached'
  // With a `state.pin` of 1234, unlocking gives "press the places where 1234 stand here" if it is
  // typed in the app, and "It is 1234" otherwise.
  if (isTypedInApp) return `In the app, press the places where ${isKnown ? pin : 'your digits'} stand here`
  return isKnown ? `It is ${pin}` : 'Four digits or more'
}

/** What the device asks its owner. */
export function PromptScreen({ prompt, state, draft, onDraftChange }: PromptProps) {
  switch (prompt.kind) {
    case 'question':
      return <QuestionScreen question={prompt.question} />
    case 'pin':
      return (
        <LongScreen title={pinTitles[prompt.reason]}>
          <Keypad
            digits={prompt.digits}
            isTypedInApp={prompt.isTypedInApp}
            hint={describePin(prompt, state)}
            pin={draft}
            onPinChange={onDraftChange}
          />
        </LongScreen>
      )
    case 'passphrase':
      return (
        <LongScreen title="Enter the passphrase">
          <SizableText color="$textSubdued">
            Each opens another hidden wallet. None opens the usual one.
          </SizableText>
          <Input aria-label="Passphrase" autoFocus value={draft} onChangeText={onDraftChange} />
        </LongScreen>
      )
    case 'phrase':
      return (
        <LongScreen title={prompt.title}>
          <SizableText color="$textSubdued">This device takes published test phrases only.</SizableText>
          <Radio
            value={draft}
            onChange={onDraftChange}
            options={prompt.choices.map((name) => ({ label: name, value: name }))}
          />
        </LongScreen>
      )
  }
}
