/*
 * Shows the amount field in four situations: filled in, refused, loading and inside a form. In the
 * first three the story holds the amount in its own state and passes it back through value and
 * onChange; in the last the form holds it. The loading demo also keeps the token, the fiat value
 * and the balance in separate states, so each part of the field can be set to loading alone or
 * together with others.
 */
import { useState } from 'react'
import { Layout } from '@components/gallery/Layout'
import { Button, Form, useForm, XStack, YStack } from '@components/index'
import { AmountInput } from '@kit/components/AmountInput/AmountInput'
import { findCoinPicture } from '@kit/pictures/findPicture'

/**
 * Shared by three of the demos. The loading demo spreads it into a state of its own, so its
 * loading flag never ends up in here.
 */
const bitcoin = { selectedTokenImageUri: findCoinPicture('BTC'), selectedTokenSymbol: 'BTC' }
/**
 * How long each simulated load lasts, in milliseconds: 3 seconds.
 */
const loadingMs = 3000

function Static() {
  const [amount, setAmount] = useState('123')
  return (
    <AmountInput
      value={amount}
      onChange={setAmount}
      valueProps={{ value: '1.00', currency: '$', onPress: () => window.alert('onSwitchPress') }}
      balanceProps={{ value: '0.5', onPress: () => window.alert('onBalancePress') }}
      inputProps={{ placeholder: '0' }}
      tokenSelectorTriggerProps={bitcoin}
      enableMaxAmount
      reversible
    />
  )
}

/**
 * Starts out refused, since 2 is more than 0.5. The comparison is strict, so exactly 0.5 passes,
 * and so does an emptied field, because Number('') is 0. The limit repeats the balance given below
 * as text; change both together.
 */
function Refused() {
  const [amount, setAmount] = useState('2')
  return (
    <AmountInput
      value={amount}
      onChange={setAmount}
      problem={Number(amount) > 0.5 ? 'Insufficient balance' : undefined}
      valueProps={{ value: '1.00', currency: '$' }}
      balanceProps={{ value: '0.5' }}
      tokenSelectorTriggerProps={bitcoin}
    />
  )
}

/**
 * Each button turns on one loading flag and starts a timer that turns it off again. Nothing is
 * fetched: the numbers that appear afterwards are constants.
 */
function Loading() {
  const [amount, setAmount] = useState('')
  const [inputLoading, setInputLoading] = useState(false)
  // The flag lives next to the icon and symbol because the whole object is passed on as the
  // trigger's props.
  const [token, setToken] = useState({ ...bitcoin, loading: false })
  const [balance, setBalance] = useState({
    value: '',
    onPress: () => window.alert('onBalancePress'),
    loading: false,
  })
  const [worth, setWorth] = useState({
    value: '1.00',
    onPress: () => window.alert('onAmountPress'),
    loading: false,
  })
  const loadAmount = () => {
    setInputLoading(true)
    setTimeout(() => setInputLoading(false), loadingMs)
  }
  const loadToken = () => {
    setToken((known) => ({ ...known, loading: true }))
    // The updater form works on the state as it is when the timer fires, not on the one from the
    // render in which the button was pressed.
    setTimeout(() => setToken((known) => ({ ...known, loading: false })), loadingMs)
  }
  const loadWorth = () => {
    setWorth((known) => ({ ...known, loading: true }))
    // Sets the new number and clears the flag in one update, so no render shows the old 1.00 as if
    // it had finished loading.
    setTimeout(() => setWorth((known) => ({ ...known, value: '131231.123123', loading: false })), loadingMs)
  }
  const loadBalance = () => {
    setBalance((known) => ({ ...known, loading: true }))
    // The balance starts without a value, so this load takes it from nothing to a number, whereas
    // the fiat value goes from one number to another.
    setTimeout(() => setBalance((known) => ({ ...known, value: '111111.2222', loading: false })), loadingMs)
  }
  return (
    <YStack gap="$3">
      <AmountInput
        value={amount}
        onChange={setAmount}
        inputProps={{ placeholder: '0', loading: inputLoading }}
        tokenSelectorTriggerProps={token}
        balanceProps={balance}
        valueProps={worth}
        enableMaxAmount
        reversible
      />
      <XStack gap="$2" flexWrap="wrap">
        <Button onPress={loadAmount}>Amount loading</Button>
        <Button onPress={loadToken}>Token loading</Button>
        <Button onPress={loadWorth}>Value loading</Button>
        <Button onPress={loadBalance}>Balance loading</Button>
      </XStack>
    </YStack>
  )
}

/**
 * The field gets neither value nor onChange here; the amount lives in the form under the name
 * "amount", the same key as in defaultValues. The button reads it with getValues when pressed,
 * which needs no render on each keystroke.
 */
function InForm() {
  const form = useForm({ defaultValues: { amount: '' } })
  return (
    <YStack gap="$3">
      <Form form={form}>
        <Form.Field name="amount">
          <AmountInput valueProps={{}} balanceProps={{ value: '0.5' }} />
        </Form.Field>
      </Form>
      <Button onPress={() => window.alert(JSON.stringify(form.getValues()))}>get form values</Button>
    </YStack>
  )
}

export default function AmountInputGallery() {
  return (
    <Layout
      componentName="AmountInput"
      getFilePath={() => 'packages/kit/src/gallery/stories/AmountInput.tsx'}
      elements={[
        { title: 'Static', element: Static },
        { title: 'With a problem', element: Refused },
        { title: 'Loading', element: Loading },
        { title: 'In a form', element: InForm },
      ]}
    />
  )
}
