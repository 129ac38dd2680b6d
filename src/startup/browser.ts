import '../gallery/main';
