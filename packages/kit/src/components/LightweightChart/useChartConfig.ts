import { useMemo } from 'react'
import { themeColors } from '@components/index'
import { useThemeVariant } from '@kit/hooks/useThemeVariant'

/** A green line over an area that fades out. */
export const DEFAULT_CHART_COLORS = {
  lineColor: '#33C641',
  topColor: '#00B81233',
  bottomColor: '#00FF1900',
}

export type ChartColors = typeof DEFAULT_CHART_COLORS

type ChartConfigParams = Partial<ChartColors> & {
  /** Times in seconds, the oldest first, each once. */
  data: readonly (readonly [time: number, value: number])[]
}

type ChartConfig = {
  theme: ChartColors & { bgColor: string; textColor: string; textSubduedColor: string }
  data: { time: number; value: number }[]
}

export function useChartConfig({
  data,
  lineColor = DEFAULT_CHART_COLORS.lineColor,
  topColor = DEFAULT_CHART_COLORS.topColor,
  bottomColor = DEFAULT_CHART_COLORS.bottomColor,
}: ChartConfigParams): ChartConfig {
  const { text, textSubdued } = themeColors[useThemeVariant()]
  return useMemo(
    () => ({
      theme: {
        bgColor: 'transparent',
        textColor: text,
        textSubduedColor: textSubdued,
        lineColor,
        topColor,
        bottomColor,
      },
      data: data.map(([time, value]) => ({ time, value })),
    }),
    [data, lineColor, topColor, bottomColor, text, textSubdued],
  )
}
