import { platform } from '@platform/index'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { useEffect } from 'react'
import { Pressable, StyleSheet, Text, useColorScheme, View } from 'react-native'

/** The page that failed may fail again, and there is no way past it to the wallet. */
const startAnew = () => platform.appRestart.restart({ atFirstPage: true })

/** Stands in for the whole app when drawing it failed, so it uses nothing of the app's own components. */
export function SentryErrorBoundaryFallback() {
  const dark = useColorScheme() === 'dark'
  const { intl } = appLocale
  useEffect(() => platform.launchScreen.hide(), [])
  return (
    <View style={[styles.page, { backgroundColor: dark ? '#0f1311' : '#ffffff' }]}>
      <Text role="heading" style={[styles.title, { color: dark ? '#f5f5f5' : '#171717' }]}>
        {intl.formatMessage({ id: ETranslations.global_an_error_occurred })}
      </Text>
      <Pressable role="button" style={styles.button} onPress={startAnew}>
        <Text style={styles.label}>{intl.formatMessage({ id: ETranslations.explore_reload })}</Text>
      </Pressable>
    </View>
  )
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24, gap: 24 },
  title: { fontSize: 20, fontWeight: '600', textAlign: 'center' },
  button: {
    minHeight: 48,
    justifyContent: 'center',
    paddingHorizontal: 32,
    borderRadius: 24,
    backgroundColor: '#1f6f5c',
  },
  label: { color: '#ffffff', fontSize: 16, fontWeight: '600' },
})
