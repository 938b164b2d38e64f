/*
 * Puts the form and the loose choice controls on one page without the Layout frame. The form's
 * fields keep their values in the form object, while the controls below it use plain state, so
 * both ways of wiring can be compared. Those controls take no part in the form's checks.
 */
import { useState } from 'react'
import { Button } from '../../button/Button'
import { Checkbox } from '../../form/Checkbox'
import { Form } from '../../form/Form'
import { Radio } from '../../form/Radio'
import { SegmentControl } from '../../form/SegmentControl'
import { useForm } from '../../form/useForm'
import { Input } from '../../input/Input'
import { SizableText } from '../../primitives/SizableText'
import { XStack, YStack } from '../../primitives/stacks'
import { Select } from '../../select/Select'

const speeds = [
  { label: 'Slow', value: 'slow' },
  { label: 'Normal', value: 'normal' },
  { label: 'Fast', value: 'fast' },
] as const

/**
 * Adds a disabled entry for Radio alone. As it can't be picked, the shared speed stays among the
 * three values that the segment controls know as well.
 */
const speedsAndNever = [...speeds, { label: 'Never', value: 'never', disabled: true }] as const

const networks = [
  { label: 'Ethereum', value: 'evm--1', description: 'Native SegWit is for others' },
  { label: 'Bitcoin', value: 'btc--0' },
  { label: 'Solana', value: 'sol--101', disabled: true },
]

/**
 * A thousand options, "0" to "999", to try Select with a long list. Labels and values are strings,
 * so the selected number is held as a string too.
 */
const numbers = Array.from({ length: 1000 }, (_, at) => ({ label: String(at), value: String(at) }))

export default function FormsStory() {
  // Continue calls trigger with undefined, which checks every field instead of a named one, and
  // shouldFocus moves to the first that fails.
  const form = useForm({ defaultValues: { amount: '', network: 'evm--1', agreed: false } })
  // Three controls share this value: a choice in Radio moves both segment controls, and the other
  // way round.
  const [speed, setSpeed] = useState<string>('normal')
  // Starts in the middle of the list, so opening Select shows whether it scrolls to the chosen
  // entry.
  const [number, setNumber] = useState('500')
  return (
    <YStack gap="$5">
      <Form form={form}>
        <Form.Field
          name="amount"
          label="Amount"
          labelAddon={
            <SizableText size="$bodyMd" color="$textSubdued">
              Balance 1.2 ETH
            </SizableText>
          }
          rules={{ required: 'Enter an amount' }}
        >
          <Input size="large" placeholder="0" keyboardType="decimal-pad" addOns={[{ label: 'ETH' }]} />
        </Form.Field>
        <Form.Field name="network" label="Network" optional description="Where the tokens live.">
          <Select title="Network" items={networks} />
        </Form.Field>
        <Form.Field name="agreed" rules={{ required: 'Please agree first' }}>
          <Checkbox label="I have a backup" />
        </Form.Field>
        <Button variant="primary" size="large" onPress={() => form.trigger(undefined, { shouldFocus: true })}>
          Continue
        </Button>
      </Form>
      <SegmentControl fullWidth value={speed} onChange={setSpeed} options={speeds} />
      <SegmentControl value={speed} onChange={setSpeed} options={speeds} />
      <Radio value={speed} onChange={setSpeed} options={speedsAndNever} />
      <XStack gap="$5">
        <Checkbox value="indeterminate" label="Some" />
        <Checkbox value label="On" disabled />
      </XStack>
      <Select title="Number" items={numbers} value={number} onChange={setNumber} />
    </YStack>
  )
}
