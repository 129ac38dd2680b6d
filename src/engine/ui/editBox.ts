import { register } from '../core/registry';
import { TextRenderer } from './text';

/** Node events: "edit-began", "text-changed", "edit-ended", "edit-return". Writing `text` raises none. */
export class EditBox extends TextRenderer {
  placeholderColor = '#999999';
  /** What the browser's password manager may fill in: "username", "current-password", "new-password". */
  autocomplete = '';

  private _placeholder = '';
  private _password = false;
  private _multiline = false;

  get placeholder(): string {
    return this._placeholder;
  }

  set placeholder(value: string) {
    this.change('_placeholder', value);
  }

  get password(): boolean {
    return this._password;
  }

  set password(value: boolean) {
    this.change('_password', value);
  }

  get multiline(): boolean {
    return this._multiline;
  }

  set multiline(value: boolean) {
    this.change('_multiline', value);
  }

  protected layOut(): void {}
}

register('EditBox', EditBox);
