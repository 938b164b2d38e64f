/*
 * Shows the builder address and maximum fee that are stored for perpetuals, and lets a developer
 * write new ones. Typed text lies over the stored values until the next load drops it. An update
 * sends the address and the rate one after the other through the background service, then reads
 * the store again, so that the inputs end up showing what was kept.
 */
import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { perpsCommonConfigPersistAtom } from '@background/states/atoms'
import { Layout } from '@components/gallery/Layout'
import { Button, Input, SizableText, Toast, XStack, YStack } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { KelvraLocalError } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import type { PerpServerConfig } from '@shared/types/perpsConfig'

const { serviceHyperliquid, simpleDb } = backgroundApiProxy

/** What the server has said goes along: left out, it would be forgotten, also where it forbids to trade. */
async function updateReferrer(referrerConfig: PerpServerConfig['referrerConfig']): Promise<void> {
  const { perpConfigCommon, isOffered } = await perpsCommonConfigPersistAtom.get()
  // Whatever is stored here counts as the server's offer, and brings the tab.
  if (!isOffered) throw new KelvraLocalError('No server has offered perpetuals yet')
  // The banner settings are stored inside the common config, but updatePerpConfig takes them as an
  // argument of their own, so they are split off before both are sent back.
  const { perpBannerConfig: bannerConfig, ...commonConfig } = perpConfigCommon
  await serviceHyperliquid.updatePerpConfig({ referrerConfig, commonConfig, bannerConfig })
}

/**
 * Takes one to nine digits and nothing else: "25" gives 25, while "", "-1", "2.5" and "1e3" throw.
 * Nine digits stay well within the integers that a number holds exactly.
 */
function readRate(text: string): number {
  if (!/^\d{1,9}$/.test(text)) throw new KelvraLocalError('The rate has to be a whole number')
  return Number(text)
}

function PerpApiTests() {
  const { result, run } = usePromiseResult(() => simpleDb.perp.getPerpData(), [])
  // Inputs need text, so a missing value becomes ''. A stored fee of 0 becomes "0", which still
  // counts as a value below and isn't shown as none.
  const current = {
    address: result?.hyperliquidBuilderAddress ?? '',
    rate: result?.hyperliquidMaxBuilderFee?.toString() ?? '',
  }
  // Holds just the edited fields. An absent key lets the stored value through, while an emptied
  // input is '' and still covers it.
  const [typed, setTyped] = useState<Partial<typeof current>>({})
  const { address, rate } = { ...current, ...typed }
  const [isUpdating, setIsUpdating] = useState(false)

  // The edits are dropped after the read, so they stay in the inputs if run rejects.
  const load = async () => {
    await run()
    setTyped({})
  }
  const update = async () => {
    setIsUpdating(true)
    try {
      // Parsed before anything is sent, so a malformed rate stops the address from being written
      // too. An empty field is skipped, not sent as empty.
      const referrerRate = rate === '' ? undefined : readRate(rate)
      if (address) await updateReferrer({ referrerAddress: address })
      if (referrerRate !== undefined) await updateReferrer({ referrerRate })
      await load()
      Toast.success({
        title: 'Configuration Updated',
        message: 'Perp configuration has been updated successfully',
      })
    } catch (error) {
      const message = getErrorText(error) || 'Failed to update configuration'
      Toast.error({ title: 'Update Failed', message })
    } finally {
      setIsUpdating(false)
    }
  }
  return (
    <YStack gap="$4">
      <YStack gap="$1">
        <SizableText overflowWrap="anywhere" selectable>
          Builder address: {current.address || 'none'}
        </SizableText>
        <SizableText>Maximum builder fee: {current.rate || 'none'}</SizableText>
      </YStack>
      <Input
        aria-label="Referrer address"
        placeholder="Referrer address"
        value={address}
        onChange={(text) => setTyped({ ...typed, address: text })}
      />
      <Input
        aria-label="Referrer rate"
        placeholder="Referrer rate"
        value={rate}
        onChange={(text) => setTyped({ ...typed, rate: text })}
      />
      <XStack gap="$3">
        <Button flex={1} onPress={() => load().catch(() => undefined)}>
          Load
        </Button>
        <Button flex={1} variant="primary" loading={isUpdating} onPress={update}>
          Update
        </Button>
      </XStack>
    </YStack>
  )
}

export default function PerpGallery() {
  return (
    <Layout
      componentName="PerpGallery"
      getFilePath={() => 'packages/kit/src/gallery/stories/Perp.tsx'}
      elements={[{ title: 'Hyperliquid API Test 2862', element: PerpApiTests }]}
    />
  )
}
