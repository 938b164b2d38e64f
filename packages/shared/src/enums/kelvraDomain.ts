/** The product's main website. */
export enum EKelvraDomain {
  Main = 'kelvra.example',
}
