/*
 * Asks for a crop in a dialog and answers through a promise. The content keeps the view in its own
 * state to redraw the frame, and passes each change out to a plain variable, from which the crop
 * is worked out on confirming.
 */
import { useState } from 'react'
import type { Crop } from '@shared/images/cropRaster'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { Dialog } from '../dialog/Dialog'
import { CropFrame } from './CropFrame'
import { cropOf, type CropView, type Size } from './cropOf'

type Question = {
  bytes: Uint8Array<ArrayBuffer>
  picture: Size
  frame: Size
  confirmText?: string
  cancelText?: string
}

/**
 * The middle of the picture at the smallest zoom, used as the start both inside the dialog and
 * outside, so confirming without a gesture gives a centred crop.
 */
const whole: CropView = { x: 0.5, y: 0.5, zoom: 1 }

type ContentProps = { uri: string; picture: Size; frame: Size; onChange: (view: CropView) => void }

function CropContent({ onChange, ...picture }: ContentProps) {
  const [view, setView] = useState(whole)
  return (
    <CropFrame
      {...picture}
      view={view}
      onChange={(next) => {
        setView(next)
        onChange(next)
      }}
    />
  )
}

/** Lets the user choose the part of a picture that fits the frame. Nothing when that is cancelled. */
export function askCrop({
  bytes,
  picture,
  frame,
  confirmText,
  cancelText,
}: Question): Promise<Crop | undefined> {
  const uri = URL.createObjectURL(new Blob([bytes]))
  let view = whole
  let chosen: Crop | undefined
  return new Promise((resolve) => {
    Dialog.show({
      title: appLocale.intl.formatMessage({ id: ETranslations.global_crop_picture }),
      // A finger on the picture moves the picture, not the sheet.
      disableDrag: true,
      isFooterFixed: true,
      onConfirmText: confirmText,
      onCancelText: cancelText,
      renderContent: (
        <CropContent uri={uri} picture={picture} frame={frame} onChange={(next) => (view = next)} />
      ),
      onConfirm: () => {
        chosen = cropOf({ view, picture, frame })
      },
      // The promise settles here in either case: chosen is undefined unless onConfirm has run
      // before. The object URL holds the bytes in memory until it is revoked.
      onClose: () => {
        URL.revokeObjectURL(uri)
        resolve(chosen)
      },
    })
  })
}
