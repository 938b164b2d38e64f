import { SizableText, type SegmentControlProps } from '@components/index'
import { ELightningUnit } from '@shared/enums/lightningUnit'
import { UnitSwitch } from './UnitSwitch'

const units = [
  { value: ELightningUnit.BTC, name: 'BTC' },
  { value: ELightningUnit.SATS, name: 'sats' },
]

export const LightningUnitSwitch = (props: Omit<SegmentControlProps<ELightningUnit>, 'options'>) => (
  <UnitSwitch
    {...props}
    options={units.map(({ value, name }) => ({
      value,
      label: (
        <SizableText
          size="$bodySm"
          textAlign="center"
          color={value === props.value ? '$text' : '$textSubdued'}
        >
          {name}
        </SizableText>
      ),
    }))}
  />
)
