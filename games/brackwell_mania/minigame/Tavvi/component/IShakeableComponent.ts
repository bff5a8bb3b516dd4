/** Part of the scene that trembles as the volcano grows restless. */
export interface IShakeableComponent {
  /** 1 is the usual speed, 0 a standstill. */
  updateShake(speed: number): void;
}
