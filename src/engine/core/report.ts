/** Logs what a callback threw, with the name of whom it belongs to, and lets the frame go on. */
export function report(owner: unknown, where: string, error: unknown): void {
  const { name } = (owner ?? {}) as { name?: unknown };
  const type = (owner as object | null)?.constructor?.name ?? 'engine';
  console.error(`${typeof name === 'string' && name ? `${type} "${name}"` : type}, ${where}:`, error);
}
