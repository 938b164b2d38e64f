/*
 * Draws the full page that takes the app's place during a failed or halted start: an icon,
 * translated texts, a main button and, if given, a quieter second one. It keeps no state, so what
 * the buttons do and when they are busy is up to the page that uses it.
 */
import { useIntl } from 'react-intl'
import { Button, Empty, Splash, type IconName } from '@components/index'
import type { ETranslations } from '@shared/locale/ETranslations'

type StartFailureProps = {
  icon: IconName
  title: ETranslations
  description: ETranslations
  /** What the description names. */
  values?: Record<string, string>
  button: ETranslations
  /**
   * While true, the main button shows that it's loading and the second is disabled, so nobody can
   * go another way while, say, a copy is being restored.
   */
  isBusy?: boolean
  onPress: () => unknown
  /** Another way on. */
  secondary?: { button: ETranslations; onPress: () => unknown }
}

/** Stands in the place of the whole app when it can't start, and offers the way on. */
export function StartFailure({
  icon,
  title,
  description,
  values,
  button,
  isBusy,
  onPress,
  secondary,
}: StartFailureProps) {
  const intl = useIntl()
  return (
    <Splash>
      <Empty
        flex={1}
        bg="$bgApp"
        icon={icon}
        title={intl.formatMessage({ id: title })}
        description={intl.formatMessage({ id: description }, values)}
        buttonProps={{
          size: 'large',
          loading: isBusy,
          children: intl.formatMessage({ id: button }),
          onPress,
        }}
        button={
          secondary && (
            <Button variant="tertiary" mt="$4" disabled={isBusy} onPress={secondary.onPress}>
              {intl.formatMessage({ id: secondary.button })}
            </Button>
          )
        }
      />
    </Splash>
  )
}
