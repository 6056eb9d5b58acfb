import { type TableOpening, usualIdentity } from './opening';
import type { StateSlice, TableDraft } from './table-state';

type Suggestion = Pick<TableDraft, 'name' | 'avatarId'>;

/** The name and the face that the form suggests, until the player has chosen others. */
export class FormSuggestions {
  /** The account for which the form was filled in; undefined until the first is known. */
  private scope: string | null | undefined;

  constructor(
    private readonly state: StateSlice<'form'>,
    private readonly opening: () => TableOpening,
  ) {}

  editForm(changes: Partial<TableDraft>): void {
    this.state.change({ form: { ...this.state.snapshot().form, ...changes } });
  }

  suggest({ name, avatarId }: Suggestion = usualIdentity(this.opening())): void {
    if (!this.state.snapshot().form.changedHere) this.editForm({ name, avatarId });
  }

  /** Suggests the usual name and face again. Without such a name, the form keeps the one it has. */
  suggestAgain(): void {
    if (usualIdentity(this.opening()).name) this.suggest();
  }

  /**
   * Suggests the player's usual name and face if these have changed since `before`, unless the
   * player has a seat.
   */
  follow(before: TableOpening): void {
    const [old, usual] = [usualIdentity(before), usualIdentity(this.opening())];
    const isSame = usual.name === old.name && usual.avatarId === old.avatarId;
    if (!isSame && !this.state.snapshot().session) this.suggest(usual);
  }

  /**
   * Replaces the name and face in the form after a sign-in or sign-out: the previous user may have
   * typed them. But a name that was typed before a sign-in on this page stays, unless the player's
   * profile has one.
   */
  resetFor(scope: string | null): void {
    const before = this.scope;
    this.scope = scope;
    if (before === undefined || before === scope) return;
    const usual = usualIdentity(this.opening());
    const keepsTyped = before === null && usual.name === '';
    this.editForm({ ...(!keepsTyped && usual), changedHere: false });
  }
}
