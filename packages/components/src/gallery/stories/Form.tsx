/*
 * Shows a small form with an amount, a network and a consent box, wired to one form object. Form
 * passes that object down, and each Form.Field links its child to a value by name, which is why
 * the inputs carry no value or change handler here. The button runs the checks and sends nothing.
 */
import { Button } from '../../button/Button'
import { Checkbox } from '../../form/Checkbox'
import { Form } from '../../form/Form'
import { useForm } from '../../form/useForm'
import { Input } from '../../input/Input'
import { SizableText } from '../../primitives/SizableText'
import { Select } from '../../select/Select'
import { Layout } from '../Layout'

/**
 * The values are what the form stores, so the default network must be one of them. The disabled
 * entry shows an option that is listed but can't be chosen.
 */
const networks = [
  { label: 'Ethereum', value: 'evm--1', description: 'Native SegWit is for others' },
  { label: 'Bitcoin', value: 'btc--0' },
  { label: 'Solana', value: 'sol--101', disabled: true },
]

function Form1() {
  // The keys match the name props of the fields below. An empty amount and an unticked box both
  // fail their required rule, so a first press on Continue shows both messages and focuses the
  // amount.
  const form = useForm({ defaultValues: { amount: '', network: 'evm--1', agreed: false } })
  return (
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
  )
}

export default function FormGallery() {
  return (
    <Layout
      componentName="Form"
      getFilePath={() => 'packages/components/src/gallery/stories/Form.tsx'}
      description="通过表单完成内容提交"
      suggestions={[
        '通过表单组件控制输入内容，尽可能避免直接操作输入组件',
        '表单组件集成了键盘操作事件，对输入更为友好',
      ]}
      boundaryConditions={['禁止将 Dialog 作为路由页面使用']}
      elements={[{ title: 'Simple Input Form', element: Form1 }]}
    />
  )
}
