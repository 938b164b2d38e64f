import type { DeviceOwner, Prompt } from '../firmware/DeviceOwner'
import { createDeviceState, type DeviceState } from '../firmware/DeviceState'
import { SimulatedDevice } from '../firmware/SimulatedDevice'

export type OwnerAnswers = {
  /** False is Reject. */
  confirm?: (question: Extract<Prompt, { kind: 'question' }>['question']) => boolean | Promise<boolean>
  /** Typed on the device. */
  pin?: string
  passphrase?: string
  phrase?: string
}

/** A device in the hands of a script, which knows its PIN and confirms whatever it is asked. */
export function createSimulatedDevice({
  state = createDeviceState(),
  answers = {},
  ...options
}: {
  state?: DeviceState
  /** Read with each question: a test may change them. */
  answers?: OwnerAnswers
} & Partial<ConstructorParameters<typeof SimulatedDevice>[0]> = {}) {
  const shown: Prompt[] = []

  const answer = async (prompt: Prompt): Promise<string | undefined> => {
    switch (prompt.kind) {
      case 'question':
        return (await (answers.confirm?.(prompt.question) ?? true)) ? '' : undefined
      case 'pin':
        if (answers.pin !== undefined) return answers.pin
        return prompt.reason === 'attached' ? device.state.attachedPin?.pin : (device.state.pin ?? '1234')
      case 'passphrase':
        return answers.passphrase ?? ''
      case 'phrase':
        return answers.phrase ?? prompt.choices[0]
    }
  }
  const owner: DeviceOwner = {
    answer: (prompt) => {
      shown.push(prompt)
      return answer(prompt)
    },
  }
  const device = new SimulatedDevice({ ...options, state, owner })

  return Object.assign(device, {
    /** All that its screen has shown. */
    shown,
    /** Where the app's user has to press, by the keypad that is shown. */
    placesOf: (pin: string): string => {
      const keypad = shown.findLast((prompt) => prompt.kind === 'pin')
      return [...pin].map((digit) => (keypad?.digits.indexOf(digit) ?? -1) + 1).join('')
    },
  })
}
