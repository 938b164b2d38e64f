/*
 * Lets the user type an amount in either unit, while the bounds are always in satoshis. The form
 * holds the amount as typed together with its unit, and both the switch and the check convert from
 * there. The range is described only when there is an upper bound.
 */
import { useIntl } from 'react-intl'
import { Form, type FormInstance } from '@components/index'
import { AmountInput } from '@kit/components/AmountInput/AmountInput'
import { LightningUnitSwitch } from '@kit/components/UnitSwitch/LightningUnitSwitch'
import type { ELightningUnit } from '@shared/enums/lightningUnit'
import { ETranslations } from '@shared/locale/ETranslations'
import { checkSats, writeSats, type SatsBounds } from './checkSats'
import { decimalsOf, fromSats, toSats } from './lightningUnits'
import type { SatsFormValues } from './SatsFormValues'

/** An amount over Lightning, typed in satoshis or in Bitcoin. */
export function SatsField({ form, bounds }: { form: FormInstance<SatsFormValues>; bounds: SatsBounds }) {
  const { formatMessage } = useIntl()
  const { unit } = form.watch()
  const { min, max } = bounds
  // Keeps the worth and changes the writing: 0.001 in Bitcoin becomes 100000 satoshis, and back.
  // An empty amount stays empty, since converting it to Bitcoin would put a 0 into the field.
  const changeUnit = (next: ELightningUnit) => {
    const amount = form.getValues('amount')
    form.setValue('unit', next)
    form.setValue('amount', amount && fromSats(toSats(amount, unit), next))
  }
  return (
    <Form.Field
      name="amount"
      label={formatMessage({ id: ETranslations.send_amount })}
      labelAddon={<LightningUnitSwitch value={unit} onChange={changeUnit} />}
      rules={{
        required: true,
        // Reads the unit from the form when the check runs, so it doesn't depend on the render
        // that made this rule.
        validate: (amount: string) => checkSats({ amount, unit: form.getValues('unit'), bounds }),
      }}
      description={
        max === undefined
          ? undefined
          : formatMessage(
              { id: ETranslations.lightning_amount_range },
              { min: writeSats(min), max: writeSats(max) },
            )
      }
    >
      <AmountInput decimals={decimalsOf({ decimals: 0, unit })} />
    </Form.Field>
  )
}
