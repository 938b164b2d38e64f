import {
  demoPriceAtom,
  demoReadOnlyAtom,
  demoWriteOnlyAtom,
  useDemoPriceAtom,
  useDemoReadOnlyAtom,
  useDemoReadWriteAtom,
  useDemoWriteOnlyAtom,
  useSettingsPersistAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { Button, SizableText, YStack } from '@components/index'
import { Layout } from '@components/gallery/Layout'

// The atoms can be read before any page is drawn.
void demoPriceAtom.get()
void demoReadOnlyAtom.get()

function JotaiDemo1() {
  const [price, setPrice] = useDemoPriceAtom()
  const [doubled] = useDemoReadOnlyAtom()
  const [, discount] = useDemoWriteOnlyAtom()
  const [half, setHalf] = useDemoReadWriteAtom()
  return (
    <YStack gap="$3">
      <Button onPress={() => setPrice(JOTAI_RESET)}>reset</Button>
      <Button onPress={() => discount({ discount: 0.5 })}>
        WriteOnly set discount 0.5: {price} - {doubled} - {half}
      </Button>
      <Button onPress={() => setHalf(10)}>ReadWriteAtom set 10</Button>
      <Button onPress={() => demoPriceAtom.get()}>get state: {price}</Button>
      <Button onPress={() => demoPriceAtom.set(10)}>demoPriceAtom set 10: {price}</Button>
      <Button onPress={() => demoWriteOnlyAtom.set({ discount: 0.3 })}>
        WriteOnly set discount 0.3: {price}
      </Button>
    </YStack>
  )
}

/** Two harmless settings: the others hold a key. */
function JotaiDemo2() {
  const [{ theme, locale }] = useSettingsPersistAtom()
  return (
    <SizableText>
      theme: {theme}, locale: {locale}
    </SizableText>
  )
}

const JotaiGlobalGallery = () => (
  <Layout
    componentName="JotaiGlobal"
    getFilePath={() => 'packages/kit/src/gallery/stories/JotaiGlobal.tsx'}
    elements={[
      { title: 'DemoAtom', element: JotaiDemo1 },
      { title: 'settingsPersistAtom', element: JotaiDemo2 },
    ]}
  />
)

export default JotaiGlobalGallery
