/*
 * Lists the device's model, serial number and versions as labelled rows, built from a table in the
 * order shown.
 */
import { useIntl } from 'react-intl'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { InfoItemGroup } from '@kit/components/InfoItem/InfoItemGroup'
import { Section } from '@kit/components/Section/Section'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DeviceFacts } from '@shared/types/deviceFacts'

/** What support asks for. */
export function DeviceFactsList({ facts }: { facts: DeviceFacts }) {
  const { formatMessage } = useIntl()
  // A fact without a value gets no row, so a device with no `bleVersion` simply has no Bluetooth
  // line. The label doubles as the React key and so must differ from row to row. Only the serial
  // number offers copying.
  const rows = [
    { label: ETranslations.device_model, value: facts.modelName },
    { label: ETranslations.device_serial_number, value: facts.serialNumber, showCopy: true },
    { label: ETranslations.global_bluetooth, value: facts.bleVersion },
    { label: ETranslations.global_bootloader, value: facts.bootloaderVersion },
  ]
  return (
    <Section title={formatMessage({ id: ETranslations.device_about })} titleProps={{ px: '$5' }}>
      <InfoItemGroup>
        {rows.map(
          ({ label, value, showCopy }) =>
            value && (
              <InfoItem
                key={label}
                compactAll
                label={formatMessage({ id: label })}
                renderContent={value}
                showCopy={showCopy}
              />
            ),
        )}
      </InfoItemGroup>
    </Section>
  )
}
