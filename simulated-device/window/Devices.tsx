import { use, useEffect, useState, useSyncExternalStore, type ReactNode } from 'react'
import { SegmentControl, YStack } from '@components/index'
import type { SimulatedAir } from '@platform/common/simulatedAir'
import { BackupCardView } from '../backup-card/BackupCardView'
import type { DeviceHolder, DeviceView } from './createDeviceHolder'
import { DeviceBody } from './DeviceBody'
import { DeviceSettings } from './DeviceSettings'

type SideProps = { air: SimulatedAir; holder: DeviceHolder; view: DeviceView }

const HardwareWallet = ({ holder, view }: SideProps) => (
  <YStack gap="$6" $gtSm={{ flexDirection: 'row', alignItems: 'flex-start' }}>
    {view.shown && <title>Asks you · Simulated device</title>}
    {/* Anew with each question: what was typed belongs to the one before. */}
    <DeviceBody key={view.shown?.id ?? 'home'} view={view} />
    <DeviceSettings view={view} onModelChange={holder.turnOn} />
  </YStack>
)

/** What the wallet may need beside it. */
const sides: Record<string, (props: SideProps) => ReactNode> = {
  'Hardware wallet': HardwareWallet,
  'Backup cards': BackupCardView,
}

// Read at once: the address loses it soon.
const wanted = location.hash === '#cards' ? 'Backup cards' : 'Hardware wallet'

export function Devices({ air, opening }: { air: SimulatedAir; opening: Promise<DeviceHolder> }) {
  const holder = use(opening)
  const view = useSyncExternalStore(holder.subscribe, holder.getView)
  useEffect(() => {
    const timer = setInterval(holder.checkLock, 1000)
    return () => clearInterval(timer)
  }, [holder])
  const [chosen, setChosen] = useState(wanted)
  // What asks for its owner comes to the front.
  const inFront = view.shown ? 'Hardware wallet' : chosen
  return (
    <>
      <SegmentControl
        aria-label="Device"
        fullWidth
        value={inFront}
        onChange={setChosen}
        options={Object.keys(sides).map((name) => ({ label: name, value: name }))}
      />
      {/* All stay mounted: a device that isn't in front is still there. */}
      {Object.entries(sides).map(([name, Side]) => (
        <YStack key={name} display={name === inFront ? 'flex' : 'none'}>
          <Side air={air} holder={holder} view={view} />
        </YStack>
      ))}
    </>
  )
}
