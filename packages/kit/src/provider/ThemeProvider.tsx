import type { ReactNode } from 'react'
import { ConfigProvider } from '@components/index'
import { HyperlinkText } from '@kit/components/HyperlinkText/HyperlinkText'
import { useLocaleVariant } from '@kit/hooks/useLocaleVariant'
import { useThemeVariant } from '@kit/hooks/useThemeVariant'

/** Hands the chosen theme and language to the UI kit. */
export const ThemeProvider = ({ children }: { children: ReactNode }) => (
  <ConfigProvider theme={useThemeVariant()} locale={useLocaleVariant()} HyperlinkText={HyperlinkText}>
    {children}
  </ConfigProvider>
)
