import { use, useEffect, useState, useSyncExternalStore, type ReactNode } from 'react'
import { SegmentControl, YStack } from '@components/index'
import type { SimulatedAir } from '@platform/common/simulatedAir'
import { BackupCardView } from '../backup-card/BackupCardView'
import { AirGapView } from './AirGapView'
import { ConnectedDevice } from './ConnectedDevice'
import type { DeviceHolder, DeviceView } from './createDeviceHolder'
import { DeviceSettings } from './DeviceSettings'

type SideProps = { air: SimulatedAir; holder: DeviceHolder; view: DeviceView; isInFront: boolean }

const HardwareWallet = ({ holder, view }: SideProps) => (
  <YStack gap="$6" $gtSm={{ flexDirection: 'row', alignItems: 'flex-start' }}>
    {view.shown && <title>Asks you · Simulated device</title>}
    {/* Anew with each question: what was typed belongs to the one before. */}
    <ConnectedDevice key={view.shown?.id ?? 'home'} view={view} />
    <DeviceSettings view={view} onModelChange={holder.turnOn} />
  </YStack>
)

/** What the wallet may need beside it. */
const sides: Record<string, (props: SideProps) => ReactNode> = {
  Bluetooth: HardwareWallet,
  'Air gap': AirGapView,
  Cards: BackupCardView,
}

const byHash: Partial<Record<string, string>> = { '#air-gap': 'Air gap', '#cards': 'Cards' }
const readWanted = () => byHash[location.hash] ?? 'Bluetooth'
// Read at once: the address loses it soon.
const wanted = readWanted()

export function Devices({ air, opening }: { air: SimulatedAir; opening: Promise<DeviceHolder> }) {
  const holder = use(opening)
  const view = useSyncExternalStore(holder.subscribe, holder.getView)
  useEffect(() => {
    const timer = setInterval(holder.checkLock, 1000)
    return () => clearInterval(timer)
  }, [holder])
  const [chosen, setChosen] = useState(wanted)
  useEffect(() => {
    // The wallet asks for a side of the window that is open already, and may ask for the same again.
    const followWallet = () => {
      if (!location.hash) return
      setChosen(readWanted())
      history.replaceState(null, '', location.pathname)
    }
    window.addEventListener('hashchange', followWallet)
    return () => window.removeEventListener('hashchange', followWallet)
  }, [])
  // What asks for its owner comes to the front.
  const inFront = view.shown ? 'Bluetooth' : chosen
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
          <Side air={air} holder={holder} view={view} isInFront={name === inFront} />
        </YStack>
      ))}
    </>
  )
}
