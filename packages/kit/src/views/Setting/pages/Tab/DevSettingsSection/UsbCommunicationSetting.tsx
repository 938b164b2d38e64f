/*
 * Draws a row that stores the choice between WebUSB and Bridge as a developer setting. RowSelect
 * receives its value and handler from the row around it.
 */
import { RowSelect } from './RowSelect'
import { SectionFieldItem } from './SectionFieldItem'

const items = [
  { label: 'WebUSB', value: 'webusb' },
  { label: 'Bridge', value: 'bridge' },
] as const

export const UsbCommunicationSetting = () => (
  <SectionFieldItem
    name="usbCommunicationMode"
    title="USB communication"
    subtitle="Stored only: phones reach devices by Bluetooth"
  >
    <RowSelect title="USB communication" items={items} />
  </SectionFieldItem>
)
