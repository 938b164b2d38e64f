/*
 * Shows the home screen until the app asks something, then the prompt, with the two buttons wired
 * to `answer`: No gives undefined, Yes the draft. The draft is never cleared here, so a new
 * question needs a new key from the parent.
 */
import { useState } from 'react'
import type { Prompt } from '../firmware/DeviceOwner'
import type { DeviceView } from './createDeviceHolder'
import { DeviceBody } from './DeviceBody'
import { HomeScreen } from './HomeScreen'
import { PromptScreen } from './PromptScreen'

/** Whether there is something to confirm. */
const isReady = (prompt: Prompt, draft: string): boolean => {
  // A PIN typed in the app can't be confirmed on the device, and then No is off too.
  if (prompt.kind === 'pin') return !prompt.isTypedInApp && draft !== ''
  return prompt.kind !== 'phrase' || draft !== ''
}

/** Shows what the app asks it. */
export function ConnectedDevice({ view }: { view: DeviceView }) {
  const [draft, setDraft] = useState('')
  const { state, shown } = view
  if (!shown) {
    return (
      <DeviceBody model={state.model}>
        <HomeScreen view={view} />
      </DeviceBody>
    )
  }
  const { prompt, answer } = shown
  const isTypedInApp = prompt.kind === 'pin' && prompt.isTypedInApp
  return (
    <DeviceBody
      model={state.model}
      onReject={isTypedInApp ? undefined : () => answer(undefined)}
      onConfirm={isReady(prompt, draft) ? () => answer(draft) : undefined}
    >
      <PromptScreen prompt={prompt} state={state} draft={draft} onDraftChange={setDraft} />
    </DeviceBody>
  )
}
