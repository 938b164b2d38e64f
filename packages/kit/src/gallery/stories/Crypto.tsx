/*
 * Runs the background's cryptography self-tests from the page and shows what they return. Each
 * entry in the table of tests becomes a collapsible section with a button; pressing it runs the
 * test, prints the result and reports the outcome in a toast. Beside that, the page prints a set
 * of test emoji fetched from the same service, and has a small demo of how an atom's object
 * identity affects drawing.
 */
import { useState, type ReactNode } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useDemoPriceInfoAtom } from '@background/states/atoms'
import { Layout } from '@components/gallery/Layout'
import {
  Button,
  DebugRenderTracker,
  Icon,
  SizableText,
  Stack,
  Toast,
  XStack,
  YStack,
} from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { getErrorText } from '@shared/errors/getErrorText'
import { stableStringify } from '@shared/helpers/stableStringify'
import { DemoResult } from '../DemoButton'

const { serviceDemo } = backgroundApiProxy

/**
 * Indents by two spaces. JSON.stringify gives undefined for undefined, which React draws as
 * nothing, so a value that hasn't arrived leaves its line empty.
 */
const toText = (value: unknown) => JSON.stringify(value, undefined, 2)

/**
 * Describes one test as data, so that adding a test takes just another entry in the table below.
 */
type SelfTest = {
  /**
   * Heads the section and is also its React key, so it must differ from the other titles.
   */
  title: string
  button: string
  run: () => Promise<unknown>
  /**
   * Left out where no toast should follow a success; the printed result is then the sign that the
   * test ran.
   */
  success?: string
  /** Before what went wrong. */
  failure: string
}

const selfTests: SelfTest[] = [
  {
    title: 'PBKDF2 Test',
    button: 'Test PBKDF2',
    run: () => serviceDemo.testPbkdf2(),
    success: 'PBKDF2 completed ',
    failure: 'PBKDF2 failed: ',
  },
  {
    title: 'KeyGen Test',
    button: 'Test KeyGen',
    run: () => serviceDemo.testKeyGen(),
    success: 'KeyGen completed',
    failure: 'KeyGen failed: ',
  },
  {
    title: 'Hash Test',
    button: 'Test Hash',
    run: () => serviceDemo.testHash(),
    success: 'Hash completed ',
    failure: 'Hash failed: ',
  },
  {
    title: 'AES-CBC Test',
    button: 'Test AES-CBC',
    run: () => serviceDemo.testAesCbc(),
    success: 'AES-CBC completed',
    failure: 'AES-CBC failed: ',
  },
  {
    title: 'SecretFunctions Test',
    button: 'Test SecretFunctions',
    run: () => serviceDemo.testSecretFunctions2(),
    failure: 'SecretFunctions2 failed: ',
  },
]

/**
 * Keeps its own result and running flag, so tests in different sections can run at the same time
 * without touching each other's output.
 */
function SelfTestSection({ button, run, success, failure }: SelfTest) {
  const [result, setResult] = useState('')
  const [isRunning, setIsRunning] = useState(false)
  const press = async () => {
    setIsRunning(true)
    try {
      // Reached only when run resolves. After a failure the result of the last successful run
      // therefore stays on the page, next to the error toast.
      setResult(stableStringify(await run(), undefined, 2))
      if (success) Toast.success({ title: success })
    } catch (error) {
      // The failure text already ends in a colon and a space, so a hash error reads "Hash failed:
      // " and then the reason. Errors from turning the result into text end up here too.
      Toast.error({ title: `${failure}${getErrorText(error)}` })
    } finally {
      // Runs after success and failure alike; otherwise a failed test would leave its button
      // loading for good.
      setIsRunning(false)
    }
  }
  return (
    <YStack gap="$5">
      <Button variant="primary" loading={isRunning} onPress={press}>
        {button}
      </Button>
      {result !== '' && <DemoResult text={result} />}
    </YStack>
  )
}

/**
 * Closes by shrinking and fading its content rather than removing it. While closed the content is
 * inert, so its button can't be pressed or reached by keyboard. The open height is a large number
 * because CSS can't animate a maximum height to "none"; content taller than 100,000 pixels would
 * be cut off.
 */
function CustomAccordionItem({ title, children }: { title: string; children: ReactNode }) {
  const [isOpen, setIsOpen] = useState(false)
  return (
    <YStack borderWidth={1} borderColor="$borderSubdued" borderRadius="$3">
      <XStack
        role="button"
        aria-expanded={isOpen}
        p="$4"
        alignItems="center"
        justifyContent="space-between"
        onPress={() => setIsOpen(!isOpen)}
      >
        <SizableText size="$bodyLgMedium">{title}</SizableText>
        <Stack animation="quick" transform={isOpen ? 'rotate(0deg)' : 'rotate(-90deg)'}>
          <Icon name="ChevronDownSmallOutline" />
        </Stack>
      </XStack>
      {/* Stays while it is closed, and keeps its result. */}
      <YStack
        inert={!isOpen}
        animation="medium"
        overflow="hidden"
        opacity={isOpen ? 1 : 0}
        maxHeight={isOpen ? 100_000 : 0}
      >
        <YStack p="$4" pt="$0">
          {children}
        </YStack>
      </YStack>
    </YStack>
  )
}

/** Setting the object that is there already draws nothing anew. */
function JotaiDemoPriceInfo() {
  // The first button spreads the value into a new object, which has another identity even when
  // price is already 10 and info already "info". The second returns the very object it was given.
  // The tracker around them makes the difference visible.
  const [info, setDemoPriceInfo] = useDemoPriceInfoAtom()
  return (
    <DebugRenderTracker>
      <YStack gap="$3">
        <SizableText whiteSpace="pre-wrap">{toText(info)}</SizableText>
        <Button
          variant="primary"
          onPress={() => setDemoPriceInfo((value) => ({ ...value, price: 10, info: 'info' }))}
        >
          setDemoPriceInfo(new object)
        </Button>
        <Button variant="primary" onPress={() => setDemoPriceInfo((value) => value)}>
          setDemoPriceInfo(prev object)
        </Button>
      </YStack>
    </DebugRenderTracker>
  )
}

function Demo() {
  // The empty dependency list means that the emoji are asked for on mount, not at each render.
  const { result: marks } = usePromiseResult(() => serviceDemo.getAppCryptoTestEmoji(), [])
  return (
    <YStack gap="$5">
      <SizableText whiteSpace="pre-wrap">{toText(marks)}</SizableText>
      <YStack gap="$2">
        {selfTests.map((test) => (
          <CustomAccordionItem key={test.title} title={test.title}>
            <SelfTestSection {...test} />
          </CustomAccordionItem>
        ))}
      </YStack>
      <JotaiDemoPriceInfo />
    </YStack>
  )
}

export default function CryptoGallery() {
  return (
    <Layout
      componentName="Crypto"
      getFilePath={() => 'packages/kit/src/gallery/stories/Crypto.tsx'}
      elements={[{ title: 'Default', element: Demo }]}
    />
  )
}
